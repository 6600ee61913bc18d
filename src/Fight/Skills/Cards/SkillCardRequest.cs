namespace Quorvane.Skills;

/// <summary>An offer of skill cards that somebody wants.</summary>
public sealed record SkillCardRequest(int CharacterLevel, BattleContents BattleType, int Chapter, int Count)
{
    /// <summary>Cards for a hero as he stands in his battle.</summary>
    public SkillCardRequest(Player hero, int count) : this(hero.PlayerState.Level, hero.Battle!.BattleContents, hero.Battle.BattleLevel, count)
    {
    }

    /// <summary>Offers also what only higher levels would see.</summary>
    public bool IgnoreLevel { get; init; }

    /// <summary>Cards of this kind come first; <see cref="SkillCategory.Normal"/> has no preference.</summary>
    public SkillCategory Category { get; init; } = SkillCategory.Normal;

    /// <summary>The highest tier to draw, fixed instead of rolled; −1 for a roll.</summary>
    public int Tier { get; init; } = -1;

    public bool GuaranteeCombinationSkill { get; init; }

    /// <summary>No card above this tier; −1 for no limit.</summary>
    public int MaxTier { get; init; } = -1;

    /// <summary>How much the hero leans to each element; by default as much as it has skills of it.</summary>
    public IReadOnlyDictionary<SkillAttribute, float>? AttributeWeightPoints { get; init; }

    public IReadOnlyCollection<SkillName> ExcludeSkills { get; init; } = [];
}
