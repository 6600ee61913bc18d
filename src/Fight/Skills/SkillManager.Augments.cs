namespace Quorvane.Skills;

// Augments: skills that change others, offered a few times per run.
public sealed partial class SkillManager
{
    /// <summary>Augments of tier 0 are only given, never drawn.</summary>
    private static readonly float[] AugmentChance = [0, 0.8f, 0.2f];

    public List<SkillName> GetAugmentSkillCards(
        Character? owner, int chapter, int count, int tier = -1, IReadOnlyCollection<SkillName>? excludeSkills = null, int? seed = null) =>
        owner is null ? [] : GetAugmentSkillCards(CreateSkillCardPickContext(owner), chapter, count, tier, excludeSkills, seed);

    /// <summary>Up to <paramref name="count"/> augments of one tier, or each of a rolled one (−1). The same seed gives the same offer.</summary>
    public List<SkillName> GetAugmentSkillCards(
        SkillCardPickContext context, int chapter, int count, int tier = -1, IReadOnlyCollection<SkillName>? excludeSkills = null,
        int? seed = null)
    {
        var random = seed is { } seedValue ? new RandomSource(seedValue) : Session.Current.World.Random;
        var pool = _augmentSkills.FindAll(skill => skill.AppearChapter <= chapter
            && !context.SkillLevels.ContainsKey(skill.GetSkillKey()) && excludeSkills?.Contains(skill.SkillKey) != true
            && skill.Prerequisite.All(prerequisite => context.LevelOf(prerequisite.Key) >= prerequisite.Level)
            && (tier < 0 ? (uint)skill.Tier < AugmentChance.Length && AugmentChance[skill.Tier] > 0 : skill.Tier == tier));
        var offer = new List<SkillName>();
        while (offer.Count < count && pool.Count > 0)
        {
            var drawnTier = tier < 0 ? Gambler.GetRandomIndex(AugmentChance, random) : tier;
            var choices = pool.FindAll(skill => skill.Tier == drawnTier);
            if (choices.Count == 0)
                continue;
            var chosen = choices[random.Range(0, choices.Count)];
            offer.Add(chosen.SkillKey);
            pool.RemoveAll(skill => skill.SkillKey == chosen.SkillKey);
        }
        return offer;
    }

    /// <summary>Stays the same until the account spends energy. Like 32-bit FNV-1a, but over characters.</summary>
    public static int CreateFirstPickSeed(string userId, long totalEnergyUsed)
    {
        var hash = 2166136261;
        foreach (var letter in userId)
            Mix(letter);
        Mix((uint)totalEnergyUsed);
        Mix((uint)(totalEnergyUsed >> 32));
        return (int)hash;

        void Mix(uint value) => hash = (hash ^ value) * 16777619;
    }

    /// <summary>The card that auto-play takes from an offer.</summary>
    public static SkillData? PickAutoNormalSkillFromCurrentCards(IReadOnlyList<SkillData> currentCards) =>
        currentCards.Count == 0 ? null : currentCards[Gambler.Gamble(currentCards.Count)];

    public static SkillName PickAutoAugmentSkillFromCurrentCards(IReadOnlyList<SkillName> currentCards) =>
        currentCards.Count == 0 ? SkillName.None : currentCards[Gambler.Gamble(currentCards.Count)];

    /// <summary>A hero's weight per element: its skills count in full, its talents a little.</summary>
    public static Dictionary<SkillAttribute, float> GetSkillCardAttributeWeightPoints(
        Character? owner, IReadOnlyDictionary<SkillAttribute, int>? talentAttributePoints)
    {
        var points = new Dictionary<SkillAttribute, float>();
        foreach (var (element, count) in owner?.OwnAttributes ?? [])
            Add(element, count);
        foreach (var (element, talents) in talentAttributePoints ?? new Dictionary<SkillAttribute, int>())
            Add(element, 0.1f * talents);
        return points;

        void Add(SkillAttribute element, float value)
        {
            if (element != SkillAttribute.None && value > 0)
                points[element] = points.GetValueOrDefault(element) + value;
        }
    }
}
