namespace Quorvane.Skills;

// The offers of skill cards, and the picker's view of a fighter.
public sealed partial class SkillManager
{
    /// <summary>Weights of tiers 2 to 7: the level from which each one grows, and its gain per level and per lucky point.</summary>
    private static readonly (int FromLevel, float PerLevel, float PerLuck)[] TierWeights =
    [
        (0, 2, 0.5f), (0, 1, 0.25f), (3, 0.5f, 0.125f), (5, 0.25f, 0.0625f), (8, 0.125f, 0.03175f), (10, 0.0625f, 0.015875f),
    ];

    /// <summary>The rows from which the card picker draws.</summary>
    internal List<SkillData> Skills => _skills;

    public List<SkillData> GetSkillCards(Character? owner, SkillCardRequest request) =>
        owner is null ? [] : GetSkillCards(CreateSkillCardPickContext(owner), request);

    /// <summary>Copies of up to <see cref="SkillCardRequest.Count"/> skills, none twice.</summary>
    public List<SkillData> GetSkillCards(SkillCardPickContext context, SkillCardRequest request) =>
        new SkillCardPicker(this, context, request).Deal();

    public SkillCardPickContext CreateSkillCardPickContext(Character owner)
    {
        var context = new SkillCardPickContext
        {
            SkillLevels = new(owner.Stats.SkillLevels),
            OwnAttributes = new(owner.OwnAttributes),
            IsChallengeMode = BattleContext.Current?.IsChallengeMode == true,
        };
        foreach (var skill in owner.OwnSkills.Values)
            context.AddOwned(skill.SkillData);
        if (owner is Player hero)
        {
            context.EquippedWeaponType = hero.PlayerState.EquipWeaponType;
            context.LuckyPoint = hero.GetLuckyCoin(true);
        }
        return context;
    }

    /// <summary>From 1 to 7; level and luck make high tiers more likely.</summary>
    public static int GetRandomTier(int level, int luckyPoint)
    {
        var weights = new float[TierWeights.Length + 1];
        weights[0] = 100;
        for (var i = 0; i < TierWeights.Length; i++)
        {
            var (fromLevel, perLevel, perLuck) = TierWeights[i];
            weights[i + 1] = Math.Max(0, (level - fromLevel) * perLevel) + perLuck * luckyPoint;
        }
        return Gambler.GetRandomIndex(weights) + 1;
    }

    /// <summary>The skills, other than modular ones, that the picker's fighter has.</summary>
    internal IEnumerable<SkillData> PlainSkillsOf(SkillCardPickContext context) =>
        context.SkillLevels.Keys.Select(SkillNameCache.Find).Concat(context.OwnedSkillKeys).Distinct()
            .Select(GetSkillRef).OfType<SkillData>().Where(skill => !skill.IsModular);
}
