using static Quorvane.Core.CurrencyType;
using static Quorvane.Shop.Goods;

namespace Quorvane.Events;

/// <summary>Events in which players race each other. They differ in what scores points and in which currency helps.</summary>
internal static class RushEventFactory
{
    private static readonly (int Goal, int Coins, int Gems)[] Steps =
    [
        (100, 10, 100), (300, 10, 100), (600, 10, 100), (1000, 30, 300), (1500, 30, 300),
        (2100, 30, 300), (2800, 60, 500), (3500, 60, 500), (4200, 80, 800), (5000, 80, 800),
    ];

    private static readonly RankRangeReward[] Ranks =
    [
        new(1, 1, Some(RushEventCoin, 400), Some(Gem, 6000), Some(EquipSummonTicketS, 1)),
        new(2, 2, Some(RushEventCoin, 300), Some(Gem, 5000), Some(EquipSummonTicketA, 3)),
        new(3, 3, Some(RushEventCoin, 240), Some(Gem, 4000), Some(EquipSummonTicketA, 2)),
        new(4, 5, Some(RushEventCoin, 200), Some(Gem, 3200), Some(EquipSummonTicketA, 1)),
        new(6, 10, Some(RushEventCoin, 160), Some(Gem, 2500), Some(EquipSummonTicketA, 1)),
        new(11, 20, Some(RushEventCoin, 120), Some(Gem, 1800)),
        new(21, 30, Some(RushEventCoin, 100), Some(Gem, 1400)),
        new(31, 50, Some(RushEventCoin, 80), Some(Gem, 1000)),
        new(51, 100, Some(RushEventCoin, 60), Some(Gem, 700)),
        new(101, int.MaxValue, Some(RushEventCoin, 20), Some(Gem, 300)),
    ];

    private static readonly (int Price, int Coins, int Gems)[] Packages =
        [(7000, 120, 1800), (14000, 240, 3600), (29000, 480, 7200), (75000, 1200, 18000), (150000, 2400, 36000)];

    public static EventInstance[] CreateAll(EventServices services) =>
    [
        Create(services, MainEventType.RushSummonEquip, QuestType.RushSummonEquip, RankType.RushSummonEquip, Some(EquipLegendaryKey, 15),
            "zv_rush_summon_equip_package_", ItemTrace.RushEventSummonEquipPackageShop, Some(EquipCommonKey, 5), [3, 6, 12, 30, 60]),
        Create(services, MainEventType.RushEnergy, QuestType.RushEnergy, RankType.RushEnergy, Some(Energy, 300),
            "zv_rush_energy_package_", ItemTrace.RushEventEnergyPackageShop, Some(Energy, 25), [50, 100, 210, 550, 1100]),
        Create(services, MainEventType.RushMine, QuestType.RushMine, RankType.RushMine, Some(MinePickaxe, 150),
            "zv_rush_mine_package_", ItemTrace.RushEventMinePackageShop, Some(MinePickaxe, 20), [35, 70, 145, 375, 750]),
    ];

    /// <param name="scoringCurrency">The currency that helps to score, in the amount of the final reward; the packages sell it, too.</param>
    private static EventInstance Create(EventServices services, MainEventType type, QuestType questType, RankType rankType, CurrencyItem scoringCurrency,
        string pidPrefix, ItemTrace trace, CurrencyItem gift, int[] packageAmounts)
    {
        var quests = new EventStepQuestHandler(services, questType,
            [.. Steps.Select(static step => new StepDefinition(step.Goal, [Some(RushEventCoin, step.Coins), Some(Gem, step.Gems)]))],
            [Some(RushEventCoin, 560), Some(Gem, 4000), scoringCurrency]);
        var ranks = new EventRankRewardHandler(services, rankType, Ranks);
        var packages = new EventPackageShop(services, trace,
        [
            new ShopModel(pidPrefix + "free", Some(RushEventCoin, 10), gift) { BuyMax = 1 },
            .. Packages.Select((package, index) => new ShopModel(pidPrefix + (index + 1),
                Some(RushEventCoin, package.Coins), Some(Gem, package.Gems), Some(scoringCurrency.SubType, packageAmounts[index]))
                { Price = package.Price, BuyMax = 2 }),
        ]);
        return new EventInstance(type, quests, ranks, packages) { Lock = services.Locks.GetLockContainer(questType.GetGotoViewLocale()) };
    }
}
