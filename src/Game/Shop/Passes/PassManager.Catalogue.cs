using static Quorvane.Shop.Goods;

namespace Quorvane.Shop;

public sealed partial class PassManager
{
    /// <summary>At first every other chapter, from the 30th on the end of each area.</summary>
    private static readonly int[] ChapterSteps =
        [1, .. Enumerable.Range(1, 14).Select(static step => 2 * step), .. ChapterArea.All.Skip(2).Select(static area => area.Chapters.End.Value)];

    private static PassModel[] CreatePasses() =>
    [
        new(PidMonthlyPass, PassType.QuestPass)
        {
            Type = QuestType.DailyQuestClear, IsAchieve = false, CountsPoints = true, ResetCycle = ResetCycle.Monthly,
            Price = 22000, Goal = 2900, BuyExp = 1000,
            Rewards = Steps(30, static i => 100 * i, static _ => [Some(CurrencyType.Gem, 50)], GetMonthlyReward),
            ExtraReward = new ExtraRewardData(StepGoal: 100, MaxCount: 20, [Some(CurrencyType.EquipLegendaryKey, 2)]),
        },
        new("zv_pass_chapter_0", PassType.ChapterPass1)
        {
            Type = QuestType.ClearChapter, Price = 29000, Goal = ChapterArea.ChapterCount,
            Rewards = Steps(ChapterSteps.Length, static i => ChapterSteps[i], static _ => [Some(CurrencyType.EquipmentRecipe, 1)],
                static i => [Some(CurrencyType.Gem, 500 + 300 * i), Some(CurrencyType.EquipmentRecipe, 10)]),
        },
        new("zv_pass_workshop_0", PassType.SpiritWorkshopPass1)
        {
            Type = QuestType.WorkshopLevel, Price = 29000, Goal = 15, Content = ViewLocale.CharacterWorkshop,
            Rewards = Steps(15, static i => i + 1, static i => [Some(CurrencyType.EquipStone, 20 + 20 * i)],
                static i => [Some(CurrencyType.Gem, 500 + 300 * i), Some(CurrencyType.EquipStone, 200 + 200 * i)]),
        },
        new("zv_pass_upgrade_0", PassType.UpgradePass1)
        {
            Type = QuestType.UpgradeStatus, Price = 29000, Goal = 1400, Content = ViewLocale.Upgrade,
            Rewards = Steps(14, static i => Math.Max(1, 100 * i), static _ => [Some(CurrencyType.Gem, 100)],
                static i => [Some(CurrencyType.Gem, 1000 + 500 * i)]),
        },
        new("zv_pass_mine_0", PassType.MinePass1)
        {
            Type = QuestType.MineLevel, Price = 29000, Goal = 15, Content = ViewLocale.DungeonMine,
            Rewards = Steps(15, static i => i + 1, static i => [Some(CurrencyType.MinePickaxe, 5 + 5 * i)],
                static i => [Some(CurrencyType.MinePickaxe, 20 + 20 * i), Some(CurrencyType.StatueStone, 10 + 10 * i)]),
        },
    ];

    private static ItemBase[] GetMonthlyReward(int step) => (step, step % 4) switch
    {
        (29, _) => [Some(CurrencyType.EquipLegendaryKey, 30)],
        (_, 0) => [Some(CurrencyType.Gem, 500), Some(CurrencyType.EquipStone, 100 * (step / 4 + 1))],
        (_, 1) => [Some(CurrencyType.CatacombTicket, 2), Some(CurrencyType.EquipGoldenKey, 5)],
        (_, 2) => [Some(CurrencyType.GoldTempleTicket, 2), Some(CurrencyType.EquipLegendaryKey, 2)],
        _ => [Some(CurrencyType.ArsenalTicket, 2), Some(CurrencyType.MinePickaxe, 30)],
    };

    private static PassRewardData[] Steps(int count, Func<int, int> goal, Func<int, ItemBase[]> free, Func<int, ItemBase[]> premium) =>
        [.. Enumerable.Range(0, count).Select(step => new PassRewardData(goal(step), free(step), premium(step)))];
}
