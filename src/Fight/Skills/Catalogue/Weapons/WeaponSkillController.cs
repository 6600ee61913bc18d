namespace Quorvane.Skills;

/// <summary>
/// The skill behind a hero's weapon. It never attacks itself: it maintains as many weapon
/// objects as its stats allow, and spawns extra ones for counter-attacks and echoes.
/// </summary>
public abstract partial class WeaponSkillController(string weaponTemplate) : SkillController
{
    private const float CountInterval = 0.1f;
    private const int MaxEchoClones = 10;

    /// <summary>Heroes who strike back at each other's counters would otherwise fill the field with weapons and arrows. Monsters don't strike back.</summary>
    private const int MaxCounterWeapons = 50;

    /// <summary>Permanent weapon objects; camera and hero follow the first one's target.</summary>
    public readonly List<BaseSkillObject> Weapons = [];

    private int _activeEchoCount;

    protected bool IsChainsaw { get; private set; }

    public override CastSummary? CastSummary => DefaultCastSummary with { Count = HasChainsaws ? StrikesPerCooldown : HitsPerCooldown };

    /// <summary>Chainsaws neither fly nor shoot.</summary>
    public override bool IsChangedBy(StatType projectileStat) => !IsChainsaw && base.IsChangedBy(projectileStat);

    /// <summary>For all weapons together, as other skills count them: a chainsaw counts once per cooldown.</summary>
    public float AttacksPerSecond => (HasChainsaws ? SkillData.GetWeaponCount(Level, Owner) : AttacksPerCooldown) / GetCooldownDuration();

    /// <summary>Unlike <see cref="IsChainsaw"/>, this also works for samples.</summary>
    private bool HasChainsaws => Owner?.FindSkill<ChainSawWeapon>() is not null;

    private int StrikesPerCooldown => SkillData.GetWeaponCount(Level, Owner) * (SkillData.GetSkillAttackCount(Level, Owner) + GuaranteedRepeats);

    protected virtual int AttacksPerCooldown => StrikesPerCooldown;

    /// <summary>Strikes, or arrows for a bow.</summary>
    protected virtual int HitsPerCooldown => AttacksPerCooldown;

    public Character? FirstTarget => Weapons is [{ IsDestroyed: false } lead, ..] ? lead.Target : null;

    /// <summary>Lets an extra weapon strike back once, unless too many are already out against another hero.</summary>
    public virtual void CounterAttack(Character attacker)
    {
        if (attacker is not Player || CountCounterWeapons() < MaxCounterWeapons)
            SpawnExtraWeapon(WeaponObjectUse.CounterAttack, attacker, SidePosition);
    }

    /// <summary>Lets an extra weapon attack in place of a busy one; false if too many are already out.</summary>
    public bool TryEchoAttack(Character? echoTarget)
    {
        if (_activeEchoCount >= MaxEchoClones || !SpawnExtraWeapon(WeaponObjectUse.Echo, echoTarget, SidePosition))
            return false;
        _activeEchoCount++;
        return true;
    }

    public void OnEchoFinished() => _activeEchoCount = Math.Max(0, _activeEchoCount - 1);

    /// <summary>Turns present and future weapons into chainsaws, whose damage and speed depend only on the hero's stats.</summary>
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
        weapon.GetSkillStat(StatType.Damage)?.BaseStat = 1;
    }

    /// <summary>Destroys all weapons before the hero is re-armed.</summary>
    public void ClearWeapons()
    {
        StopAllRoutines();
        ResetDistributedAttacks();
        _activeEchoCount = 0;
        foreach (var weapon in Weapons)
            weapon.Object.Destroy();
        Weapons.Clear();
    }

    /// <summary>Offset on a circle around the hero; the first is to his right.</summary>
    public static Vector3 GetSpawnPos(SceneObject owner, int createdIndex, int totalCount, float radius) =>
        Flat.Direction(owner.Yaw + 90 - 360f / Math.Max(1, totalCount) * createdIndex) * radius;

    protected override void Activated() => StartRoutine(CreateWeapons());

    protected override void FrameStep()
    {
        base.FrameStep();
        if (IsOwnerHero && FirstTarget is { } target && Owner is Player { AimedTarget: null } && !Weapons[0].IsChainsaw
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

    private void AddWeapons(int desiredCount)
    {
        while (Weapons.Count < desiredCount && SkillObjectTemplates.Instance.Create(World, weaponTemplate) is { } weaponObject)
        {
            SetupOwnedSpinningSkillObject(weaponObject, CreateWeaponShot());
            Weapons.Add(weaponObject.Get<BaseSkillObject>()!);
        }
        for (var i = 0; i < Weapons.Count; i++)
        {
            Weapons[i].ReturnLocalPosition = GetSpawnPos(Owner.HitPos, i, Weapons.Count, 1);
            Weapons[i].Object.IsActive = true;
            if (IsChainsaw)
                Weapons[i].SetChainSawMode();
        }
    }

    /// <summary>Spawns a weapon for one attack; false if that fails.</summary>
    public bool SpawnExtraWeapon(WeaponObjectUse use, Character? target, Vector3 startPos)
    {
        if (CreateSkillObject(CreateWeaponShot() with { IsActive = false })?.Get<BaseSkillObject>() is not { } weapon)
            return false;
        weapon.AttackOnce(use, target, startPos);
        return true;
    }

    /// <summary>Includes their arrows, which outlast the bows.</summary>
    private int CountCounterWeapons() => EnumerateAllSkillObjects().Count(static made => made.IsActive
        && (made.Get<BaseSkillObject>()?.Use is WeaponObjectUse.CounterAttack || made.Get<Arrow_Projectile>()?.EmissionSource?.IsCounterAttack is true));

    private Vector3 SidePosition => Owner.HitPos.Position + GetSpawnPos(Owner.HitPos, 0, 1, 1);

    private SkillShot CreateWeaponShot() => new(weaponTemplate, Object.Position, GetSkillDamage()) { UniqueId = Owner.GetSkillUniqueId() };
}
