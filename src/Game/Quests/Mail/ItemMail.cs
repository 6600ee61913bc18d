namespace Quorvane.Quests;

/// <summary>A mail as the mailbox shows it.</summary>
public sealed record ItemMail(MailData Mail, bool IsRead)
{
    public IReadOnlyList<RewardData> Rewards { get; } =
        [.. Mail.Rewards.Where(static reward => !reward.IsHiddenInRewardList).Select(static reward => reward.ToRewardData())];

    /// <summary>Time since it came if read, else time left until it expires.</summary>
    public string GetTimeText()
    {
        var now = TimeUtils.GetCurrentTime();
        if (IsRead)
            return Lang.K.main_item_mail_txt_received_time(TimeUtils.ConvertTimeString(now - Mail.Time));
        return Mail.RemainTime == TimeUtils.MaxTime ? "" : Lang.K.main_mail_expired_time(TimeUtils.ConvertTimeString(Mail.RemainTime - now));
    }
}
