namespace Quorvane.Dungeons;

/// <summary>What lies under the tiles of the mine, and in its chests.</summary>
internal static class MineRewards
{
    /// <summary>Reordering them changes seeded draws. The rates add up to 1.</summary>
    private static readonly (CurrencyType Currency, float Rate)[] TileRewards =
    [
        (CurrencyType.Gold, 0.2f), (CurrencyType.UpgradeStone, 0.25f), (CurrencyType.Gem, 0.15f), (CurrencyType.MinePickaxe, 0.1f),
        (CurrencyType.StatueStone, 0.3f),
    ];

    /// <summary>By tier, from D.</summary>
    private static readonly (float Rate, int Gems, int UpgradeStones, int StatueStones)[] Boxes =
        [(0.25f, 20, 2, 1), (0.35f, 40, 4, 2), (0.2f, 80, 8, 4), (0.15f, 120, 20, 10), (0.05f, 200, 40, 20)];

    public static CurrencyType Draw(MineTileType tile) => !tile.IsChart() || !Gambler.Gamble(tile.GetRewardWeight())
        ? CurrencyType.None
        : TileRewards[Gambler.Gamble(Array.ConvertAll(TileRewards, static row => row.Rate))].Currency;

    public static Tier DrawBoxTier() => (Tier)Gambler.Gamble(Array.ConvertAll(Boxes, static row => row.Rate));

    /// <summary>For a tile that takes this many hits, before bonuses.</summary>
    public static int AmountOf(CurrencyType currency, int level, int hits, BattleStageDataManager definitions)
    {
        var chapter = ContentLevels.GetConvertContentsLevel(BattleContents.Mine, level);
        return hits * currency switch
        {
            CurrencyType.Gold => definitions.GetIdleRewardGoldPerHour(chapter, 0.1f, false),
            CurrencyType.Gem => 10,
            CurrencyType.MinePickaxe => 1,
            CurrencyType.UpgradeStone => Math.Max(1, definitions.GetIdleRewardUpgradeStonePerHour(chapter, 1, false)),
            // At least 1: a tile that shows a stone must hold one.
            CurrencyType.StatueStone => Math.Max(1, DungeonGrowth.GetRewardLevel(level)),
            _ => 0,
        };
    }

    /// <summary>A chest that would hold no statue stones doesn't mention them.</summary>
    public static List<ItemBase> GetBoxRewards(Tier tier, int level, BattleStageDataManager definitions)
    {
        var (_, gems, upgradeStones, statueStones) = Boxes[(int)tier];
        ItemBase[] items =
        [
            new CurrencyItem(CurrencyType.Gem, gems),
            new CurrencyItem(CurrencyType.UpgradeStone, upgradeStones * AmountOf(CurrencyType.UpgradeStone, level, 1, definitions)),
            new CurrencyItem(CurrencyType.StatueStone, statueStones * DungeonGrowth.GetRewardLevel(level)),
        ];
        return [.. items.Where(static item => item.Amount > 0)];
    }
}
