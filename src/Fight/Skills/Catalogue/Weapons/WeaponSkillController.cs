namespace Quorvane.Skills;

/// <summary>
/// The skill of a hero's weapon. It never strikes itself: it keeps as many weapon objects around the hero as its stats
/// allow, and calls extra ones for counter attacks and echoes.
/// </summary>
public abstract partial class WeaponSkillController(string weaponTemplate) : SkillController
{
    private const float CountInterval = 0.1f;
    private const int MaxEchoClones = 10;

    /// <summary>The lasting weapon objects; camera and hero follow the first one's target.</summary>
    public readonly List<BaseSkillObject> Weapons = [];

    private int _activeEchoCount;

    protected bool IsChainsaw { get; private set; }

    public override CastSummary? CastSummary => DefaultCastSummary with { Count = HasSaws ? StrikesAtATime : BlowsAtATime };

    /// <summary>Chainsaws neither fly nor shoot.</summary>
    public override bool IsChangedBy(StatType shots) => !IsChainsaw && base.IsChangedBy(shots);

    /// <summary>Of all its weapons together; other skills count them, but notice each chainsaw only once a cooldown.</summary>
    public float AttacksASecond => (HasSaws ? SkillData.GetWeaponCount(Level, Owner) : AttacksAtATime) / GetCooldownDuration();

    /// <summary>Samples, too, tell of the chainsaws that their reader has.</summary>
    private bool HasSaws => Owner?.Owned<ChainSawWeapon>() is not null;

    private int StrikesAtATime => SkillData.GetWeaponCount(Level, Owner) * (SkillData.GetSkillAttackCount(Level, Owner) + GuaranteedRepeats);

    protected virtual int AttacksAtATime => StrikesAtATime;

    /// <summary>What they strike with, or shoot.</summary>
    protected virtual int BlowsAtATime => AttacksAtATime;

    public Character? FirstTarget => Weapons is [{ IsDestroyed: false } lead, ..] ? lead.Target : null;

    /// <summary>Lets an extra weapon strike back once.</summary>
    public virtual void CounterAttack(Character attacker) => CallExtraWeapon(WeaponObjectUse.CounterAttack, attacker, PlaceAtSide);

    /// <summary>An extra weapon attacks while its model is still busy; false when enough of them are out.</summary>
    public bool TryEchoAttack(Character? echoTarget)
    {
        if (_activeEchoCount >= MaxEchoClones || !CallExtraWeapon(WeaponObjectUse.Echo, echoTarget, PlaceAtSide))
            return false;
        _activeEchoCount++;
        return true;
    }

    public void OnEchoFinished() => _activeEchoCount = Math.Max(0, _activeEchoCount - 1);

    /// <summary>All weapons, and those to come, become chainsaws, as strong and fast as the hero's stats alone make them.</summary>
    public void SetChainsawMode()
    {
        IsChainsaw = true;
        TurnIntoChainsaw(SkillData);
        foreach (var weapon in Weapons)
            weapon.SetChainSawMode();
    }

    internal static void TurnIntoChainsaw(SkillData weapon)
    {
        weapon.Cooltime = 1;
        if (weapon.GetSkillStat(StatType.Damage) is { } damage)
            damage.BaseStat = 1;
    }

    /// <summary>Puts the weapons away for good; the hero is about to be armed anew.</summary>
    public void ClearWeapons()
    {
        StopAllRoutines();
        ResetDistributedAttacks();
        _activeEchoCount = 0;
        foreach (var weapon in Weapons)
            weapon.Object.Destroy();
        Weapons.Clear();
    }

    /// <summary>A point on a circle around the hero; the first lies to his right.</summary>
    public static Vector3 GetSpawnPos(SceneObject owner, int createdIndex, int totalCount, float radius) =>
        Flat.Direction(owner.Yaw + 90 - 360f / Math.Max(1, totalCount) * createdIndex) * radius;

    protected override void Activated() => StartRoutine(CreateWeapons());

    protected override void FrameStep()
    {
        base.FrameStep();
        if (IsOwnerHero && FirstTarget is { } target && Owner is Player { AimedTarget: null } && !Weapons[0].IsChainSaw
            && Battle is { BattleContents: not (BattleContents.IdleStage or BattleContents.PVP), IsBossWave: false } battle)
            battle.Camera?.SetLookTarget(target, 1);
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
            if (Weapons.Count < SkillData.GetWeaponCount(Level, Owner))
                AddWeapons(SkillData.GetWeaponCount(Level, Owner));
            yield return Wait.Seconds(CountInterval);
        }
    }

    private void AddWeapons(int wanted)
    {
        while (Weapons.Count < wanted && SkillObjectTemplates.Instance.Create(World, weaponTemplate) is { } created)
        {
            SetupOwnedSpinningSkillObject(created, NewWeapon());
            Weapons.Add(created.Get<BaseSkillObject>()!);
        }
        for (var i = 0; i < Weapons.Count; i++)
        {
            Weapons[i].ReturnLocalPosition = GetSpawnPos(Owner.HitPos, i, Weapons.Count, 1);
            Weapons[i].Object.IsActive = true;
            if (IsChainsaw)
                Weapons[i].SetChainSawMode();
        }
    }

    /// <summary>A weapon for a single attack; false when there is none.</summary>
    public bool CallExtraWeapon(WeaponObjectUse use, Character? against, Vector3 from)
    {
        if (CreateSkillObject(NewWeapon() with { IsActive = false })?.Get<BaseSkillObject>() is not { } weapon)
            return false;
        weapon.AttackOnce(use, against, from);
        return true;
    }

    private Vector3 PlaceAtSide => Owner.HitPos.Position + GetSpawnPos(Owner.HitPos, 0, 1, 1);

    private SkillShot NewWeapon() => new(weaponTemplate, Object.Position, GetSkillDamage()) { UniqueId = Owner.GetSkillUniqueId() };
}
