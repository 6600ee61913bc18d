namespace Quorvane.Skills;

/// <summary>What a skill that casts by itself does, again and again.</summary>
/// <param name="Count">How many at a time.</param>
/// <param name="Damage">What each of them deals: with every hit, or every second for as long as they last.</param>
/// <param name="Lasts">Seconds; 0 for what only strikes.</param>
public sealed record CastSummary(int Count, float Cooldown, ShownValue Damage, float Lasts)
{
    /// <summary>Counted are the hits on whoever stays in the way of what strikes again and again.</summary>
    public bool CountsHits { get; init; }
}

// What a skill tells about itself: the numbers with which it fights, so that changing a row or a formula changes its text.
public abstract partial class SkillController
{
    /// <summary>
    /// The numbers of its sentence, in the order of their placeholders: those of its row, for how long its effects hold, how
    /// often it is ready, and how many objects it sends out. Skills that make something else of their rows tell that instead.
    /// </summary>
    public virtual ShownValue[] Told =>
    [
        .. SkillData.Stats.Select(line => Tell(line.StatType)), ShownValue.Seconds(EffectSeconds), ShownValue.Seconds(GetCooldownDuration()),
        new(GetSkillCount()),
    ];

    /// <summary>None for what waits until something happens.</summary>
    public virtual CastSummary? CastSummary => null;

    /// <summary>
    /// Whether it does more for a stat of shots: for more of them, or for those that go through enemies or bounce on. What is
    /// lobbed comes down on somebody, and goes through nobody.
    /// </summary>
    public virtual bool IsChangedBy(StatType shots) => SkillData.HasTag(SkillTag.Projectile)
        || SkillData.HasTag(SkillTag.Parabola) && shots != StatType.Projectile_PierceCount
        || SkillData.HasTag(SkillTag.Orbit) && shots == StatType.Projectile_SkillCount_Flat;

    /// <summary>The same for every skill that casts by itself.</summary>
    protected CastSummary DefaultCastSummary => new(
        GetSkillCount() * SkillData.GetSkillAttackCount(Level, Owner) * (1 + GuaranteedRepeats),
        GetCooldownDuration() + (SkillData.IsChannelingSkill ? GetSkillDuration() : 0), Tell(StatType.Damage),
        SkillData.HasTag(SkillTag.DOT) ? GetSkillDuration() : 0);

    /// <summary>
    /// Seconds between two casts of a skill that waits for its cooldown and then for some attacks of the weapon, the first of
    /// which comes at any time.
    /// </summary>
    /// <param name="more">Attacks beyond those that it counts, until one finds it ready.</param>
    protected float SecondsForAttacks(int more = 0) =>
        GetCooldownDuration() + (SkillData.GetSkillTriggerCount(Level, Owner) + more - 0.5f) / Weapon.AttacksASecond;

    /// <summary>The weapon in hand. Whoever has none reads of the one that the skill is for.</summary>
    protected WeaponSkillController Weapon => Owner?.WeaponSkill
        ?? (WeaponSkillController)SkillManager.GetSample(SkillManager.GetSkillRef(DefaultWeapon)!, 0, Owner);

    protected virtual SkillName DefaultWeapon => SkillData.ParentSkill.IsWeaponSkill() ? SkillData.ParentSkill : SkillName.Sword;

    /// <summary>For how long the effects hold that the skill puts on fighters.</summary>
    protected float EffectSeconds => SkillData.SkillCategory is SkillCategory.Augment or SkillCategory.RelicSkill
        ? SkillData.Duration
        : SkillData.GetEffectDuration(Level, Owner);

    /// <summary>Makes it a sample that nobody owns: it tells what it would do for its reader, if it has one, and never fights.</summary>
    internal SkillController ToSample(SkillManager skills, SkillData skill, int level, Character? reader)
    {
        (_skills, SkillData, Level, Owner) = (skills, skill, level, reader!);
        ParentSkill = skills.GetSkillRef(skill.ParentSkill);
        return this;
    }

    /// <summary>The skill's share of another skill's damage, as a share of the attack like all damage.</summary>
    protected ShownValue TellShareOf(SkillName other, float factor = 1) =>
        ShownValue.Share(RowOf(other).GetDamageShare(Level, Owner) * GetSkillStat(StatType.Damage_Mult, true) * factor);

    protected ShownValue Tell(StatType stat) => stat switch
    {
        StatType.Damage => ShownValue.Share(SkillData.GetDamageShare(Level, Owner) * Frequency),
        StatType.TriggerChance => ShownValue.Share(Math.Min(1, TriggerChance)),
        StatType.Projectile_SkillCount_Flat or StatType.Projectile_PierceCount or StatType.Projectile_RicochetCount when IsForSaw => new(0),
        StatType.SkillCount_Flat or StatType.Projectile_SkillCount_Flat or StatType.Projectile_SkillCount_Mult
            when ParentSkill is not null && CountParentObjects(stat) is var (without, with) => new(with - without),
        StatType.Weapon_DoubleAttack when IsForBow => new(Arrow.ShotsPerRepeat * GetSkillStat(stat, true)),
        _ => ShownValue.Of(stat, GetSkillStat(stat, true)),
    };

    /// <summary>How many objects of its parent there are at a time without and with what this one adds. Other skills may make them fewer.</summary>
    protected (int Without, int With) CountParentObjects(StatType stat)
    {
        var value = GetSkillStat(stat, true);
        var (more, moreShare) = stat == StatType.Projectile_SkillCount_Mult ? (0, value) : ((int)value, 0);
        var parent = Owner?.GetSkillController(SkillData.ParentSkill)?.SkillData ?? ParentSkill!;
        return Owner?.OwnSkills.ContainsKey(SkillData.Name) == true
            ? (parent.GetSkillCount(0, Owner, -more, -moreShare), parent.GetSkillCount(0, Owner))
            : (parent.GetSkillCount(0, Owner), parent.GetSkillCount(0, Owner, more, moreShare));
    }

    /// <summary>What hurts again and again may do so more often than its row says, and is told by the second.</summary>
    protected float Frequency => FrequencyOf(SkillData);

    /// <summary>The same of another skill, for what hurts along with it.</summary>
    protected float FrequencyOf(SkillName other) => FrequencyOf(RowOf(other));

    private float FrequencyOf(SkillData row) => row.HasTag(SkillTag.DOT) ? row.GetBaseDamageInterval() / row.GetSkillDamageInterval(Level, Owner) : 1;

    private SkillData RowOf(SkillName other) => Owner?.GetSkillController(other)?.SkillData ?? SkillManager.GetSkillRef(other)!;

    /// <summary>Whether it is about a weapon that no longer flies or shoots.</summary>
    private bool IsForSaw => SkillData.ParentSkill.IsWeaponSkill() && Owner?.Owned<ChainSawWeapon>() is not null;

    /// <summary>Whether it is about bows, or about the weapon of somebody who has one in hand.</summary>
    protected bool IsForBow => SkillData.ParentSkill == SkillName.Arrow
        || SkillData.ParentSkill == SkillName.None && Owner is Player { PlayerState.EquipWeaponType: SkillName.Arrow };
}
