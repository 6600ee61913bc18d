namespace Quorvane;

/// <summary>Keeps a wall of ice around its owner. The next one forms a while after it has broken.</summary>
public sealed class EternalIce : RelicSkill, IContactBlocker
{
    private readonly HashSet<Character> _blockedContacts = [];
    private double _contactStep = double.NegativeInfinity;
    private EternalIce_SkillObject? iceWall;

    /// <summary>An enemy that meets both the wall and its owner in one step counts once.</summary>
    public bool TryBlockContact(Character enemy)
    {
        if (_contactStep != World.FixedTime)
        {
            _contactStep = World.FixedTime;
            _blockedContacts.Clear();
        }
        return _blockedContacts.Contains(enemy) || iceWall?.Block(enemy) == true && _blockedContacts.Add(enemy);
    }

    public bool TryGetAttackPoint(Vector3 fromPosition, out Vector3 attackPoint)
    {
        attackPoint = iceWall?.FindAttackPoint(fromPosition) ?? default;
        return iceWall is { IsUp: true };
    }

    public void WallIsGone()
    {
        iceWall = null;
        SetCooltime();
    }

    protected override void FrameStep()
    {
        if (iceWall is null)
            base.FrameStep();
    }

    protected override bool Use()
    {
        var shot = new SkillShot("IceWall", owner.Position, 0) { UniqueID = owner.GetSkillUniqueID(), IsSkillEffectActivate = false, IsActive = false };
        iceWall = CreateSkillObejct(shot)?.Get<EternalIce_SkillObject>();
        if (iceWall is not null)
            iceWall.Object.IsActive = true;
        return iceWall is not null;
    }
}
