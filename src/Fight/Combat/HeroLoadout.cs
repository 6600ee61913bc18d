namespace Quorvane.Combat;

/// <summary>What progress gives a hero, as plain data: growth services write it, the hero only applies it. Opponents and partners use it too.</summary>
public sealed record HeroLoadout
{
    public CharacterKey Character { get; init; }

    /// <summary>None if nothing is equipped; the hero then fights with a plain sword.</summary>
    public EquipmentKey WeaponKey { get; init; }

    public SkillName Weapon { get; init; } = SkillName.Sword;
    public Tier WeaponTier { get; init; }

    /// <summary>Skills of the equipment's tiers and of the relic that the hero carries.</summary>
    public IReadOnlyList<LoadoutSkill> EquipmentSkills { get; init; } = [];

    /// <summary>Skills from spirit stones; no skill twice.</summary>
    public IReadOnlyList<LoadoutSkill> StoneSkills { get; init; } = [];

    public IReadOnlyList<SkillName> MasterySkills { get; init; } = [];

    /// <summary>From mastery and runes.</summary>
    public IReadOnlyList<SkillModifier> Modifiers { get; init; } = [];

    /// <summary>Points spent in the mastery tree of each element.</summary>
    public IReadOnlyDictionary<SkillAttribute, int> MasteryPoints { get; init; } = new Dictionary<SkillAttribute, int>();

    public IReadOnlyList<SkillName> RuneSkills { get; init; } = [];

    private IEnumerable<(SkillName, SkillModifierStat)> ModifierEntries =>
        Modifiers.SelectMany(static modifier => modifier.Stats.Select(stat => (modifier.Skill, stat)));

    /// <summary>Whether heroes with these loadouts look and fight alike, given equal stats.</summary>
    public bool IsEquivalentTo(HeroLoadout other) =>
        (Character, WeaponKey, WeaponTier) == (other.Character, other.WeaponKey, other.WeaponTier)
        && EquipmentSkills.SequenceEqual(other.EquipmentSkills) && StoneSkills.SequenceEqual(other.StoneSkills)
        && MasterySkills.SequenceEqual(other.MasterySkills) && RuneSkills.SequenceEqual(other.RuneSkills)
        && ModifierEntries.SequenceEqual(other.ModifierEntries);
}

/// <summary>A skill with which a hero enters a battle.</summary>
/// <param name="Tier">The tier of the piece that gives it, if it replaces the skill's own.</param>
/// <param name="Value">What a spirit stone multiplies the skill's base stats by.</param>
/// <param name="CooldownShare">Share of the cooldown that a relic's tiers leave.</param>
public readonly record struct LoadoutSkill(SkillName Skill, int Level = 1, Tier? Tier = null, float Value = 1, float CooldownShare = 1);
