namespace Quorvane.Skills;

/// <summary>What a skill that casts by itself does with each cast.</summary>
/// <param name="Count">How many at a time.</param>
/// <param name="Damage">What each of them deals: per hit, or per second while they last.</param>
/// <param name="Duration">Seconds; 0 for a single hit.</param>
public sealed record CastSummary(int Count, float Cooldown, ShownValue Damage, float Duration)
{
    /// <summary>Count is how often each cast hits a target that stays in the way.</summary>
    public bool CountsHits { get; init; }
}

// The numbers in a skill's description. They come from its combat formulas, so that changing those changes the text.
public abstract partial class SkillController
{
    /// <summary>
    /// Values for the placeholders of its description, in order: the stats of its row, effect
    /// duration, cooldown and object count. Skills that use their row differently override this.
    /// </summary>
    public virtual ShownValue[] ShownValues =>
    [
        .. SkillData.Stats.Select(skillStat => ValueOf(skillStat.StatType)), ShownValue.Seconds(EffectSeconds), ShownValue.Seconds(GetCooldownDuration()),
        new(GetSkillCount()),
    ];

    /// <summary>Null for skills that wait for an event.</summary>
    public virtual CastSummary? CastSummary => null;

    /// <summary>Whether a projectile stat improves it: count, piercing or ricochets. Lobbed ones come down on their target, so they can't pierce.</summary>
    public virtual bool IsChangedBy(StatType projectileStat) => SkillData.HasTag(SkillTag.Projectile)
        || SkillData.HasTag(SkillTag.Parabola) && projectileStat != StatType.Projectile_PierceCount
        || SkillData.HasTag(SkillTag.Orbit) && projectileStat == StatType.Projectile_SkillCount_Flat;

    /// <summary>Default for skills that cast by themselves.</summary>
    protected CastSummary DefaultCastSummary => new(
        GetSkillCount() * SkillData.GetSkillAttackCount(Level, Owner) * (1 + GuaranteedRepeats),
        GetCooldownDuration() + (SkillData.IsChannelingSkill ? GetSkillDuration() : 0), ValueOf(StatType.Damage),
        SkillData.HasTag(SkillTag.DOT) ? GetSkillDuration() : 0);

    /// <summary>
    /// Average seconds between casts of a skill that waits for its cooldown, then for some weapon attacks.
    /// The first of these comes half an attack interval after the cooldown on average.
    /// </summary>
    /// <param name="extraAttacks">Attacks needed beyond the skill's trigger count.</param>
    protected float SecondsBetweenCasts(int extraAttacks = 0) =>
        GetCooldownDuration() + (SkillData.GetSkillTriggerCount(Level, Owner) + extraAttacks - 0.5f) / Weapon.AttacksPerSecond;

    /// <summary>The weapon in hand, or the one that the skill is meant for.</summary>
    protected WeaponSkillController Weapon => Owner?.WeaponSkill
        ?? (WeaponSkillController)SkillManager.GetSample(SkillManager.GetSkillRef(DefaultWeapon)!, 0, Owner);

    protected virtual SkillName DefaultWeapon => SkillData.ParentSkill.IsWeaponSkill() ? SkillData.ParentSkill : SkillName.Sword;

    /// <summary>How long the skill's effects on fighters last.</summary>
    protected float EffectSeconds => SkillData.SkillCategory is SkillCategory.Augment or SkillCategory.RelicSkill
        ? SkillData.Duration
        : SkillData.GetEffectDuration(Level, Owner);

    /// <summary>Turns the skill into a sample for descriptions: it never fights, and its numbers come from the reader's stats, if any.</summary>
    internal SkillController ToSample(SkillManager manager, SkillData skill, int level, Character? reader)
    {
        (_skillManager, SkillData, Level, Owner) = (manager, skill, level, reader!);
        ParentSkill = manager.GetSkillRef(skill.ParentSkill);
        return this;
    }

    /// <summary>Its share of another skill's damage, as a share of attack like all damage.</summary>
    protected ShownValue ShareOf(SkillName skill, float factor = 1) =>
        ShownValue.Share(RowOf(skill).GetDamageShare(Level, Owner) * OwnStat(StatType.Damage_Mult) * factor);

    protected ShownValue ValueOf(StatType stat) => stat switch
    {
        StatType.Damage => ShownValue.Share(SkillData.GetDamageShare(Level, Owner) * TickRateFactor),
        StatType.TriggerChance => ShownValue.Share(Math.Min(1, TriggerChance)),
        StatType.Projectile_SkillCount_Flat or StatType.Projectile_PierceCount or StatType.Projectile_RicochetCount when IsForChainsaw => new(0),
        StatType.SkillCount_Flat or StatType.Projectile_SkillCount_Flat or StatType.Projectile_SkillCount_Mult
            when ParentSkill is not null && CountParentObjects(stat) is var (without, with) => new(with - without),
        StatType.Weapon_DoubleAttack when IsForBow => new(Arrow.ShotsPerRepeat * OwnStat(stat)),
        _ => ShownValue.Of(stat, OwnStat(stat)),
    };

    /// <summary>How many objects its parent has at a time, without and with this skill. Other skills may lower the number.</summary>
    protected (int Without, int With) CountParentObjects(StatType stat)
    {
        var value = OwnStat(stat);
        var (extraCount, extraShare) = stat == StatType.Projectile_SkillCount_Mult ? (0, value) : ((int)value, 0);
        var parent = Owner?.GetSkillController(SkillData.ParentSkill)?.SkillData ?? ParentSkill!;
        return Owner?.OwnSkills.ContainsKey(SkillData.GetSkillKey()) == true
            ? (parent.GetSkillCount(0, Owner, -extraCount, -extraShare), parent.GetSkillCount(0, Owner))
            : (parent.GetSkillCount(0, Owner), parent.GetSkillCount(0, Owner, extraCount, extraShare));
    }

    /// <summary>Damage over time may tick more often than its row says, and is described per second.</summary>
    protected float TickRateFactor => TickRateFactorOf(SkillData);

    /// <summary>The same for a skill whose ticks this one joins.</summary>
    protected float TickRateFactorOf(SkillName skill) => TickRateFactorOf(RowOf(skill));

    private float TickRateFactorOf(SkillData row) => row.HasTag(SkillTag.DOT) ? row.GetBaseDamageInterval() / row.GetSkillDamageInterval(Level, Owner) : 1;

    private SkillData RowOf(SkillName skill) => Owner?.GetSkillController(skill)?.SkillData ?? SkillManager.GetSkillRef(skill)!;

    /// <summary>Whether its weapon is now a chainsaw and shoots nothing.</summary>
    private bool IsForChainsaw => SkillData.ParentSkill.IsWeaponSkill() && Owner?.FindSkill<ChainSawWeapon>() is not null;

    /// <summary>Whether it is for bows, or for any weapon while the owner holds a bow.</summary>
    protected bool IsForBow => SkillData.ParentSkill == SkillName.Arrow
        || SkillData.ParentSkill == SkillName.None && Owner is Player { PlayerState.EquipWeaponType: SkillName.Arrow };
}
