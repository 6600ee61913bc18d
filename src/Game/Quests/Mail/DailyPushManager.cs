namespace Quorvane.Quests;

/// <summary>Mails a gift at noon and one in the evening, Korean time, if the game runs then.</summary>
public static class DailyPushManager
{
    private static readonly Window[] Windows =
    [
        new(11, 14, nameof(Lang.K.main_daily_push_desc_day), (CurrencyType.Gem, 100), (CurrencyType.Energy, 15)),
        new(20, 23, nameof(Lang.K.main_daily_push_desc_night), (CurrencyType.EquipLegendaryKey, 1), (CurrencyType.Energy, 15)),
    ];

    /// <summary>Sends the gift of the window that contains the time. The window closes once the mail is stored.</summary>
    public static async Task SendPush(MailManager mails, SaveManager saves, long time)
    {
        var koreaTime = TimeUtils.TimestampToKoreaDateTime(time);
        if (Array.Find(Windows, window => koreaTime.Hour >= window.StartHour && koreaTime.Hour < window.EndHour) is not { } openWindow
            || saves.GetSaveData().PlayData.Info is not { } info)
            return;
        var start = TimeUtils.DateTimeToTimestamp(koreaTime.Date.AddHours(openWindow.StartHour - TimeUtils.PlusKoreaHour));
        if (info.latestPushTime >= start)
            return;
        var localTime = TimeUtils.TimestampToLocalDateTime(time);
        // The id stays the same until the gift is recorded, so that a retry can't send a second one.
        var mail = MailData.Builder()
            .WithMailId($"mail_reward_daily_push_{start}_{info.getPushCount}")
            .WithSender("Local")
            .WithTitle(LocalizedText.Of(nameof(Lang.K.main_daily_push_title), localTime.Month, localTime.Day, localTime.Hour))
            .WithText(LocalizedText.Of(openWindow.TextKey))
            .WithRemainTime(time + TimeUtils.OneDayMillisecond)
            .WithDeadline(time + TimeUtils.OneDayMillisecond)
            .WithRewards([.. openWindow.Rewards.Select(reward => new MailReward(new CurrencyItem(reward.Currency, reward.Amount)))])
            .Build();
        if (!await mails.SendPersonalMail(mail, MailSource.Local) || info.latestPushTime >= start)
            return;
        info.latestPushTime = start;
        info.getPushCount++;
        Log.Info("[PUSH] Sent " + mail.MailId);
    }

    private sealed record Window(int StartHour, int EndHour, string TextKey, params (CurrencyType Currency, int Amount)[] Rewards);
}
