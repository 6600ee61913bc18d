namespace Quorvane.Social;

internal static class KnightStones
{
    private static readonly StatType[] StatTypes = [StatType.Attack, StatType.Hp, StatType.Defence, StatType.Penetration];

    /// <summary>Cumulative chances of a stone's tier, by minimum workshop level.</summary>
    private static readonly (int MinWorkshopLevel, (float MaxRoll, Tier Tier)[] Chances)[] Tiers =
    [
        (20, [(0.05f, Tier.SS), (0.25f, Tier.S), (0.65f, Tier.A), (1, Tier.B)]),
        (13, [(0.1f, Tier.S), (0.6f, Tier.A), (1, Tier.B)]),
        (9, [(0.4f, Tier.A), (0.8f, Tier.B), (1, Tier.C)]),
        (6, [(0.15f, Tier.A), (0.65f, Tier.B), (1, Tier.C)]),
        (5, [(0.1f, Tier.B), (0.8f, Tier.C), (1, Tier.D)]),
        (0, [(1, Tier.D)]),
    ];

    public static List<SpiritStoneSave> Of(double chapters, RandomSource random)
    {
        var workshopLevel = Math.Max(1, (int)(chapters * 2 / 3));
        return [.. Enumerable.Range(0, chapters switch { < 3 => 0, < 6 => 3, < 15 => 5, _ => 6 }).Select(element => new SpiritStoneSave(element + 1)
        {
            Tier = TierOf(workshopLevel, random.NextFloat()),
            Level = random.Range(Math.Max(1, (int)(3.5f * (workshopLevel - 1))), Math.Max(5, 5 * workshopLevel) + 1),
            SkillAttribute = (SkillAttribute)element,
            Stats = [.. StatTypes.Select(stat => new SpiritStoneStatSave { Type = stat, Value = random.Range(10, 101) })],
        })];
    }

    private static Tier TierOf(int workshopLevel, float roll) =>
        Array.Find(Array.Find(Tiers, row => workshopLevel >= row.MinWorkshopLevel).Chances, chance => roll <= chance.MaxRoll).Tier;
}
