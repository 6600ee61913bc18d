namespace Quorvane.Skills;

/// <summary>Describes the skill cards to offer.</summary>
public sealed record SkillCardRequest(int CharacterLevel, BattleContents BattleType, int Chapter, int Count)
{
    /// <summary>Cards that fit a hero's current battle.</summary>
    public SkillCardRequest(Player hero, int count) : this(hero.PlayerState.Level, hero.Battle!.BattleContents, hero.Battle.BattleLevel, count)
    {
    }

    /// <summary>Also offers cards meant for higher levels.</summary>
    public bool IgnoresLevel { get; init; }

    /// <summary>Cards of this kind come first; <see cref="SkillCategory.Normal"/> has no preference.</summary>
    public SkillCategory Category { get; init; } = SkillCategory.Normal;

    /// <summary>The tier to draw, or the next lower one that has a card; −1 to roll for it.</summary>
    public int Tier { get; init; } = -1;

    public bool GuaranteeCombinationSkill { get; init; }

    /// <summary>No card above this tier; −1 for no limit.</summary>
    public int MaxTier { get; init; } = -1;

    /// <summary>Weight of each element; by default the number of its skills that the hero has.</summary>
    public IReadOnlyDictionary<SkillAttribute, float>? AttributeWeightPoints { get; init; }

    public IReadOnlyCollection<SkillName> ExcludeSkills { get; init; } = [];
}
