namespace Quorvane.Tests;

/// <summary>Plenty of everything, but no more than months of play bring: screens needn't fit numbers nobody reaches.</summary>
internal static class Riches
{
    public static void Give()
    {
        foreach (var currency in Enum.GetValues<CurrencyType>().Where(static type => type is not CurrencyType.None))
            Main.Instance.Get<ItemManager>().Add(currency, AmountOf(currency), ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
    }

    private static int AmountOf(CurrencyType currency) => currency switch
    {
        // The quests of the first week don't bring more.
        CurrencyType.Event7DayQuestPoint => 700,
        CurrencyType.EquipStone => 10_000,
        // Each opens into a piece of its own, and 100,000 pieces on the screen take half a second per frame.
        _ when TicketPools.Of(currency) is not null => 1_000,
        _ => 100_000,
    };
}
