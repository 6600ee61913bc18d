namespace Quorvane.Social;

/// <summary>An arena tier and its weekly reward. It reaches up to the next one.</summary>
public sealed record PvpTierModel(PvpTier Tier, int MinScore, int Gems, int Coins);

/// <summary>The reward multiplier, in tenths, for a range of ranks.</summary>
public sealed record PvpRankMultiplier(int MinRank, int MaxRank, int MultiplierX10)
{
    public bool Contains(int rank) => MinRank <= rank && rank <= MaxRank;

    public static string ToMultiplierText(int multiplierX10) =>
        multiplierX10 % 10 == 0 ? $"x{multiplierX10 / 10}" : $"x{multiplierX10 / 10}.{multiplierX10 % 10}";

    public string GetMultiplierText() => Lang.K.main_pvp_tier_reward(ToMultiplierText(MultiplierX10));
}

/// <summary>The arena's tiers and weekly rewards.</summary>
public static class PvpTierTable
{
    public const int InitialRating = 1000;

    private const int NoBonus = 10;

    /// <summary>The lowest first.</summary>
    public static IReadOnlyList<PvpTierModel> Tiers { get; } =
    [
        new(PvpTier.Unrank, InitialRating, 50, 10),
        new(PvpTier.Bronze, 1100, 300, 30),
        new(PvpTier.Silver, 1400, 600, 60),
        new(PvpTier.Gold, 1700, 900, 90),
        new(PvpTier.Platinum, 1900, 1300, 130),
        new(PvpTier.Diamond, 2300, 1800, 180),
        new(PvpTier.Master, 2700, 2400, 240),
        new(PvpTier.GrandMaster, 3000, 3000, 300),
    ];

    public static IReadOnlyList<PvpRankMultiplier> RankMultipliers { get; } =
    [
        new(1, 1, 50), new(2, 2, 40), new(3, 3, 30), new(4, 5, 25), new(6, 10, 20), new(11, 20, 15), new(21, 50, 13), new(51, 100, 11),
        new(101, int.MaxValue, NoBonus),
    ];

    /// <summary>The ratings that belong to a tier, such as "1400~1699".</summary>
    public static string GetRange(PvpTier tier) => $"{Tiers[(int)tier].MinScore}~{(tier < Tiers[^1].Tier ? Tiers[(int)tier + 1].MinScore - 1 : "")}";

    public static PvpTier GetTier(long score)
    {
        var tier = Tiers.Count - 1;
        while (tier > 0 && score < Tiers[tier].MinScore)
            tier--;
        return Tiers[tier].Tier;
    }

    /// <summary>Where a rating starts the next week: at the minimum of the tier below.</summary>
    public static int GetSoftResetScore(PvpTier tier) => Tiers[Math.Max(0, (int)tier - 1)].MinScore;

    /// <summary>No rank means no multiplier.</summary>
    public static int GetRankMultiplierX10(int rank) => RankMultipliers.FirstOrDefault(band => band.Contains(rank))?.MultiplierX10 ?? NoBonus;

    public static IReadOnlyList<ItemBase> GetWeeklyRewards(PvpTier tier, int rank)
    {
        var (model, multiplier) = (Tiers[(int)tier], GetRankMultiplierX10(rank));
        return [new CurrencyItem(CurrencyType.Gem, model.Gems * multiplier / 10), new CurrencyItem(CurrencyType.PvpCoin, model.Coins * multiplier / 10)];
    }
}
