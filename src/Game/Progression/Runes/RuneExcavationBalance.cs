namespace Quorvane.Progression;

/// <summary>How runes are dug up: the board, the levels and what they bring.</summary>
public static class RuneExcavationBalance
{
    public const int BoardSize = 9;

    /// <summary>Keys that end a run.</summary>
    public const int KeyCount = 2;

    /// <summary>Runes for each pickaxe, before doubling.</summary>
    public const int BaseRuneReward = 2;

    public const int MaxMultiply = 5;
    public const int MaxDoubleTiles = 4;
    public const int MaxTierUpTiles = 4;
    public const float KeyTileWeight = 60;
    public const float DoubleTileWeight = 20;
    public const float TierUpTileWeight = 20;

    /// <summary>The excavations at which each level begins.</summary>
    public static readonly int[] LevelExpTable = [0, 5, 20, 45, 80, 130, 190, 270, 370, 500];

    /// <summary>Percentages of the tiers from D to SS at each level.</summary>
    public static readonly float[][] TierWeights =
    [
        [80, 20, 0, 0, 0, 0],
        [70, 25, 5, 0, 0, 0],
        [60, 28, 11, 1, 0, 0],
        [50, 30, 16, 4, 0, 0],
        [42, 30, 20, 7, 1, 0],
        [35, 29, 23, 10, 3, 0],
        [29, 28, 25, 13.5f, 4.5f, 0],
        [24, 26, 27, 16, 7, 0],
        [21, 23, 28, 18, 10, 0],
        [19, 21, 28, 18, 13.9f, 0.1f],
    ];

    /// <summary>The reward for reaching a level; the first has none.</summary>
    public static readonly IReadOnlyDictionary<int, RewardData> LevelRewards = new Dictionary<int, RewardData>
    {
        [2] = new(CurrencyType.RunePickaxe, 3),
        [3] = new(CurrencyType.RuneMasterPiece_B, 5),
        [4] = new(CurrencyType.RuneMasterPiece_A, 3),
        [5] = new(CurrencyType.RunePickaxe, 10),
        [6] = new(CurrencyType.RuneMasterPiece_S, 5),
        [7] = new(CurrencyType.RunePickaxe, 25),
        [8] = new(CurrencyType.RuneSelectBox_S, 1),
        [9] = new(CurrencyType.RuneMasterPiece_S, 10),
        [10] = new(ItemType.Rune, nameof(RuneKey.Titan), 1, Tier.None, 0),
    };

    public static int MaxLevel => LevelExpTable.Length;

    /// <summary>From 0.</summary>
    public static int GetLevelIndex(int excavationCount) => Math.Max(0, Array.FindLastIndex(LevelExpTable, start => start <= excavationCount));

    /// <summary>Rune shop coins for each pickaxe. Only the highest level pays them.</summary>
    public static int GetCoinReward(int level) => level + 1 == MaxLevel ? 5 : 0;

    /// <summary>Every pair of doublers doubles, up to two pairs.</summary>
    public static int GetDoubleMultiplier(int doubleTiles) => 1 << Math.Min(doubleTiles / 2, 2);

    /// <summary>Pairs of tier-ups make the better tiers likelier.</summary>
    public static float GetTierUpWeightMultiplier(int tierIndex, int tierUpTiles) =>
        tierIndex < 1 || tierUpTiles < 2 ? 1 : (tierIndex + 1) * (tierUpTiles < 4 ? 1 : 1 + 0.2f * tierIndex);
}
