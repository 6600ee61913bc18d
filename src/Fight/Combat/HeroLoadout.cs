namespace Quorvane.Combat;

/// <summary>
/// What a player's growth gives to a hero, as plain data. The services of growth write it, the hero only applies it;
/// opponents and partners come the same way.
/// </summary>
public sealed record HeroLoadout
{
    /// <summary>Who goes to battle.</summary>
    public CharacterKey Character { get; init; }

    /// <summary>None equipped means bare hands: the hero then fights with a plain sword.</summary>
    public EquipmentKey WeaponKey { get; init; }

    public SkillName Weapon { get; init; } = SkillName.Sword;
    public Tier WeaponTier { get; init; }

    /// <summary>Skills of the equipment's tiers and of the relic that the hero carries.</summary>
    public IReadOnlyList<LoadoutSkill> EquipmentSkills { get; init; } = [];

    /// <summary>Skills of spirit stones, one for each skill.</summary>
    public IReadOnlyList<LoadoutSkill> StoneSkills { get; init; } = [];

    public IReadOnlyList<SkillName> MasterySkills { get; init; } = [];

    /// <summary>From mastery and runes.</summary>
    public IReadOnlyList<SkillModifier> Modifiers { get; init; } = [];

    /// <summary>Points spent in the mastery tree of each element.</summary>
    public IReadOnlyDictionary<SkillAttribute, int> MasteryPoints { get; init; } = new Dictionary<SkillAttribute, int>();

    public IReadOnlyList<SkillName> RuneSkills { get; init; } = [];

    private IEnumerable<(SkillName, SkillModifierStat)> Changes => Modifiers.SelectMany(static modifier => modifier.Stats.Select(stat => (modifier.Skill, stat)));

    /// <summary>Whether two heroes with these look and fight alike, if one is as strong as the other.</summary>
    public bool IsLike(HeroLoadout other) =>
        (Character, WeaponKey, WeaponTier) == (other.Character, other.WeaponKey, other.WeaponTier)
        && EquipmentSkills.SequenceEqual(other.EquipmentSkills) && StoneSkills.SequenceEqual(other.StoneSkills)
        && MasterySkills.SequenceEqual(other.MasterySkills) && RuneSkills.SequenceEqual(other.RuneSkills) && Changes.SequenceEqual(other.Changes);
}

/// <summary>A skill with which a hero enters a battle.</summary>
/// <param name="Tier">The tier of the piece that gives it, if it replaces the skill's own.</param>
/// <param name="Value">What a spirit stone multiplies the skill's base stats by.</param>
/// <param name="CooltimeShare">What a relic's tiers leave of the skill's cooldown.</param>
public readonly record struct LoadoutSkill(SkillName Skill, int Level = 1, Tier? Tier = null, float Value = 1, float CooltimeShare = 1);
