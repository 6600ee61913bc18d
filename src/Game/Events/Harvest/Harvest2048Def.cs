namespace Quorvane.Events;

/// <summary>The harvest board as a stand-alone event with a leaderboard. Not in the game's calendar yet.</summary>
internal static class Harvest2048Def
{
    public static EventInstance Create(EventServices services) => new(MainEventType.MinigameHarvest2048,
        // Must come first: it values what the others are about to drop.
        new EventSettlementHandler(services, CurrencyType.Gold_2Hour, 0.1),
        new Harvest2048Content(services, Harvest2048Config.StandAlone, HarvestBinding.StandAlone),
        new EventRankScoreReporter(services.Network, RankType.Harvest2048),
        new EventRankRewardHandler(services, RankType.Harvest2048, [Gems(1, 1, 500), Gems(2, 3, 300), Gems(4, 10, 200), Gems(11, 50, 100), Gems(51, 100, 50)]))
    {
        Currencies = [EventCurrencyType.Harvest2048Charge, EventCurrencyType.Harvest2048Crop],
    };

    private static RankRangeReward Gems(int from, int to, int amount) => new(from, to, new CurrencyItem(CurrencyType.Gem, amount));
}
