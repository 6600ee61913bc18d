namespace Quorvane;

/// <summary>Keeps an ice shell around its owner; the cooldown starts when it breaks.</summary>
public sealed class EternalIce : RelicSkill, IBlocksContact, IBlocksShots
{
    private readonly HashSet<Character> _blockedContacts = [];
    private double _contactStep = double.NegativeInfinity;
    private EternalIce_SkillObject? _iceWall;

    /// <summary>An enemy touching both the wall and its owner in one step counts once.</summary>
    public bool TryBlockContact(Character enemy)
    {
        if (_contactStep != World.FixedTime)
        {
            _contactStep = World.FixedTime;
            _blockedContacts.Clear();
        }
        return _blockedContacts.Contains(enemy) || _iceWall?.Block(enemy) == true && _blockedContacts.Add(enemy);
    }

    public bool TryGetAttackPoint(Vector3 fromPosition, out Vector3 attackPoint)
    {
        attackPoint = _iceWall?.FindAttackPoint(fromPosition) ?? default;
        return _iceWall is { IsUp: true };
    }

    public void WallLost()
    {
        _iceWall = null;
        SetCooltime();
    }

    protected override void FrameStep()
    {
        if (_iceWall is null)
            base.FrameStep();
    }

    protected override bool Use()
    {
        var shot = new SkillShot("IceWall", Owner.Position, 0) { UniqueId = Owner.GetSkillUniqueId(), IsSkillEffectActivate = false, IsActive = false };
        _iceWall = CreateSkillObject(shot)?.Get<EternalIce_SkillObject>();
        _iceWall?.Object.IsActive = true;
        return _iceWall is not null;
    }
}
