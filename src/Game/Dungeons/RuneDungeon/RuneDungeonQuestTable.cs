using static Quorvane.Core.CurrencyType;
using static Quorvane.Shop.Goods;

namespace Quorvane.Dungeons;

/// <summary>The rune dungeon's weekly goals and rewards.</summary>
public static class RuneDungeonQuestTable
{
    /// <summary>Seconds a run must last for each of the <see cref="TimerRewards"/>.</summary>
    public const int SecondsPerReward = 30;

    private const int QuestRewardCoin = 10;

    private static readonly int[] PlayGoals = [3, 6, 9, 12, 15, 18, 21];
    private static readonly int[] StageGoals = [3, 6, 9, 12, 15, 18, 21, 24, 27, 30, 33, 36, 40];

    /// <summary>Weekly damage goals, each ten times the last.</summary>
    public static IReadOnlyList<BigInteger> DamageStepGoals { get; } = [.. Enumerable.Range(5, 9).Select(static power => BigInteger.Pow(10, power))];

    /// <summary>Rewards for the final ranks of a week.</summary>
    public static IReadOnlyList<RankRangeReward> RankRewards { get; } =
    [
        new(1, 1, Some(RuneShopCoin, 500)),
        new(2, 2, Some(RuneShopCoin, 400)),
        new(3, 3, Some(RuneShopCoin, 300)),
        new(4, 10, Some(RuneShopCoin, 200)),
        new(11, 20, Some(RuneShopCoin, 150)),
        new(21, 30, Some(RuneShopCoin, 130)),
        new(31, 50, Some(RuneShopCoin, 100)),
        new(51, 100, Some(RuneShopCoin, 80)),
        new(101, int.MaxValue, Some(RuneShopCoin, 50)),
    ];

    /// <summary>A run pays one more of these for each half minute that it lasts.</summary>
    public static IReadOnlyList<RewardData> TimerRewards { get; } = [new(Gem, 100), new(EquipmentRecipe, 1), new(RuneShopCoin, 30), new(RunePickaxe, 1)];

    /// <param name="level">The guardian's, at the end, from 0.</param>
    /// <param name="halfMinutes">How many the run lasted.</param>
    public static IEnumerable<RewardData> GetRunRewards(int level, int halfMinutes) =>
        [.. TimerRewards.Take(halfMinutes), new(RuneEssence, 2 * level + 10), new(RuneShopCoin, level / 5 + 1)];

    public static ItemBase CreateDamageStepReward() => Some(RunePickaxe, 1);

    public static ItemBase CreateQuestReward() => Some(RuneShopCoin, QuestRewardCoin);

    public static List<RuneDungeonQuest> CreateQuests(Func<bool> isLocked) =>
    [
        .. PlayGoals.Select((goal, index) => new RuneDungeonQuest($"play_{goal}", index, QuestType.PlayRuneDungeon, goal, isLocked)),
        .. StageGoals.Select((goal, index) => new RuneDungeonQuest($"stage_{goal}", PlayGoals.Length + index, QuestType.ReachRuneDungeonStage, goal, isLocked)),
    ];

    /// <summary>Null without a rank.</summary>
    public static RankRangeReward? GetRankReward(int rank) => RankRewards.FirstOrDefault(band => band.Contains(rank));
}
