namespace Quorvane.Economy;

/// <summary>What runes of each tier cost and are worth.</summary>
public static class RuneBalance
{
    public const int MaxLevel = 100;

    /// <summary>From D to SS.</summary>
    private static readonly (int LevelSection, int DissolveEssence, int CraftEssenceCost)[] Tiers =
        [(20, 1, 10), (22, 3, 30), (24, 10, 100), (30, 30, 400), (50, 100, 2000), (100, 500, 10000)];

    /// <summary>How many levels cost the same.</summary>
    public static int GetLevelSection(Tier tier) => Tiers[IndexOf(tier)].LevelSection;

    /// <summary>The copies, or master pieces in their place, that the next level costs.</summary>
    public static int GetLevelUpCost(Tier tier, int currentLevel) => (currentLevel - 1) / GetLevelSection(tier) + 1;

    public static int GetDissolveEssence(Tier tier) => Tiers[IndexOf(tier)].DissolveEssence;

    public static int GetCraftEssenceCost(Tier tier) => Tiers[IndexOf(tier)].CraftEssenceCost;

    /// <summary>The currency that stands in for a missing copy.</summary>
    public static CurrencyType GetMasterPiece(Tier tier) => CurrencyType.RuneMasterPiece_D + IndexOf(tier);

    private static int IndexOf(Tier tier) =>
        tier is >= Tier.D and <= Tier.SS ? (int)tier : throw new ArgumentOutOfRangeException(nameof(tier), tier, "룬에 없는 등급");
}
