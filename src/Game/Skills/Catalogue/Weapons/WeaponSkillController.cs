namespace Quorvane.Skills;

/// <summary>
/// The skill of a hero's weapon. It never strikes itself: it keeps as many weapon objects around the hero as its stats
/// allow, and calls extra ones for counter attacks and echoes.
/// </summary>
public abstract partial class WeaponSkillController(string weaponTemplate) : SkillController, IWeaponTargets
{
    private const float CountInterval = 0.1f;
    private const int maxEchoClones = 10;

    /// <summary>The lasting weapon objects; camera and hero follow the first one's target.</summary>
    public readonly List<BaseSkillObject> weapons = [];

    private int _activeEchoCount;
    private bool _isChainsaw;

    public Character? FirstTarget => weapons is [{ IsDestroyed: false } lead, ..] ? lead.target : null;

    public override void ForceAttack(Character target, SkillAttackType attackType) => CounterAttack(target);

    /// <summary>Lets an extra weapon strike back once.</summary>
    protected void CounterAttack(Character? counterTarget) => CallExtraWeapon(WeaponObjectUse.CounterAttack, counterTarget, PlaceAtSide);

    /// <summary>An extra weapon attacks while its model is still busy; false when enough of them are out.</summary>
    public bool TryEchoAttack(Character? echoTarget)
    {
        if (_activeEchoCount >= maxEchoClones || !CallExtraWeapon(WeaponObjectUse.Echo, echoTarget, PlaceAtSide))
            return false;
        _activeEchoCount++;
        return true;
    }

    public void OnEchoFinished() => _activeEchoCount = Math.Max(0, _activeEchoCount - 1);

    /// <summary>All weapons, and those to come, become chainsaws, as strong and fast as the hero's stats alone make them.</summary>
    public void SetChainsawMode()
    {
        (_isChainsaw, skillData.cooltime) = (true, 1);
        if (skillData.GetSkillStat(StatType.Damage) is { } damage)
            damage.baseStat = 1;
        foreach (var weapon in weapons)
            weapon.SetChainSawMode();
    }

    /// <summary>Puts the weapons away for good; the hero is about to be armed anew.</summary>
    public void ClearWeapons()
    {
        StopAllRoutines();
        ResetDistributedAttacks();
        _activeEchoCount = 0;
        foreach (var weapon in weapons)
            weapon.Object.Destroy();
        weapons.Clear();
    }

    /// <summary>A point on a circle around the hero; the first lies to his right.</summary>
    public static Vector3 GetSpawnPos(SceneObject owner, int createdIndex, int totalCount, float radius) =>
        Flat.Direction(owner.Yaw + 90 - 360f / Math.Max(1, totalCount) * createdIndex) * radius;

    protected override void Activated() => StartRoutine(CreateWeapons());

    protected override void FrameStep()
    {
        base.FrameStep();
        if (IsOwnerHero && FirstTarget is { } target && owner is Player { aimedTarget: null } && !weapons[0].IsChainSaw
            && Battle is { battleContents: not (BattleContents.IdleStage or BattleContents.PVP) } and not IStageBattle { IsBossWaveStage: true })
            CameraManager.Instance?.SetLookTarget(target, 1);
    }

    protected override void Deactivated() => ResetDistributedAttacks();

    protected override void Destroyed()
    {
        ClearWeapons();
        base.Destroyed();
    }

    /// <summary>Adds weapons whenever the hero may have more. He never loses one.</summary>
    private IEnumerator<Wait> CreateWeapons()
    {
        while (true)
        {
            if (weapons.Count < skillData.GetWeaponCount(level, owner))
                AddWeapons(skillData.GetWeaponCount(level, owner));
            yield return Wait.Seconds(CountInterval);
        }
    }

    private void AddWeapons(int wanted)
    {
        while (weapons.Count < wanted && SkillObjectTemplates.Instance.Create(World, weaponTemplate) is { } created)
        {
            SetupOwnedSpinningSkillObject(created, NewWeapon());
            weapons.Add(created.Get<BaseSkillObject>()!);
        }
        for (var i = 0; i < weapons.Count; i++)
        {
            weapons[i].returnLocalPosition = GetSpawnPos(owner.hitPos, i, weapons.Count, 1);
            weapons[i].Object.IsActive = true;
            if (_isChainsaw)
                weapons[i].SetChainSawMode();
        }
    }

    /// <summary>A weapon for a single attack; false when there is none.</summary>
    public bool CallExtraWeapon(WeaponObjectUse use, Character? against, Vector3 from)
    {
        if (CreateSkillObejct(NewWeapon() with { IsActive = false })?.Get<BaseSkillObject>() is not { } weapon)
            return false;
        weapon.AttackOnce(use, against, from);
        return true;
    }

    private Vector3 PlaceAtSide => owner.hitPos.Position + GetSpawnPos(owner.hitPos, 0, 1, 1);

    private SkillShot NewWeapon() => new(weaponTemplate, Object.Position, GetSkillDamage()) { UniqueID = owner.GetSkillUniqueID() };
}
