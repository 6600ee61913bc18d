namespace Quorvane.Tests.Quests;

/// <summary>The gallery player's mails.</summary>
internal static class SampleMails
{
    public static MailData[] New =>
    [
        Mail("feast", "Harvest feast in the Willow Glade", 3, 5 * TimeUtils.OneDayMillisecond,
            (CurrencyType.Gem, 500), (CurrencyType.Energy, 60), (CurrencyType.EquipGoldenKey, 3), (CurrencyType.Gold, 1_250_000),
            (CurrencyType.UpgradeStone, 300), (CurrencyType.EquipStone, 48_600), (CurrencyType.EquipLegendaryKey, 1), (CurrencyType.InAppPoint, 10)),
        Mail("lunch", "Lunch break!", 1, 2 * TimeUtils.OneHourMillisecond, (CurrencyType.Gem, 30)),
    ];

    public static MailData Old => Mail("old", "Thank you for linking", 50, null, (CurrencyType.Gem, 300));

    private static MailData Mail(string id, string title, int hoursAgo, long? remains, params (CurrencyType Currency, int Amount)[] rewards)
    {
        var now = TimeUtils.GetCurrentTime();
        return MailData.Builder().WithMailId(id).WithTitle(title)
            .WithText("The whole kingdom sits down at one long table today, and there is a seat for you.\n\nTake what you like, and come back hungry!")
            .WithTimestamp(now - hoursAgo * TimeUtils.OneHourMillisecond)
            .WithRemainTime(remains is { } left ? now + left : TimeUtils.MaxTime)
            .WithRewards([.. rewards.Select(static reward => new MailReward(new CurrencyItem(reward.Currency, reward.Amount)))]).Build();
    }
}
