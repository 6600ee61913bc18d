namespace Quorvane.Backend;

/// <summary>A mail with rewards to take.</summary>
public sealed class MailData
{
    public string? MailId { get; set; }

    /// <summary>When it was stored.</summary>
    public long Time { get; set; }

    public string? Sender { get; set; }

    /// <summary>As first written. Mails from older versions have nothing else.</summary>
    public string? Title { get; set; }

    public string? Text { get; set; }
    public LocalizedText? KeptTitle { get; set; }
    public LocalizedText? KeptText { get; set; }
    public long ReceiveTime { get; set; }

    /// <summary>The player can claim it until then.</summary>
    public long RemainTime { get; set; } = TimeUtils.MaxTime;

    /// <summary>It is delivered until then.</summary>
    public long ReceiveDeadline { get; set; } = TimeUtils.MaxTime;

    public List<MailReward> Rewards { get; set; } = [];
    public int LevelLimit { get; set; }
    public MailSource Source { get; set; }

    /// <summary>The only server that gets it; 0 means all.</summary>
    public int Server { get; set; }

    public string GetTitle() => KeptTitle?.ToString() ?? Title ?? "";

    public string GetText() => KeptText?.ToString() ?? Text ?? "";

    public static MailDataBuilder Builder() => new();

    public sealed class MailDataBuilder
    {
        private readonly MailData _mail = new();

        public MailDataBuilder WithTimestamp(long time) => With(() => _mail.Time = time);
        public MailDataBuilder WithSender(string? sender) => With(() => _mail.Sender = sender);
        public MailDataBuilder WithMailId(string? mailId) => With(() => _mail.MailId = mailId);
        public MailDataBuilder WithTitle(LocalizedText title) => With(() => (_mail.Title, _mail.KeptTitle) = (title.ToString(), title));
        public MailDataBuilder WithText(LocalizedText text) => With(() => (_mail.Text, _mail.KeptText) = (text.ToString(), text));
        public MailDataBuilder WithRemainTime(long time) => With(() => _mail.RemainTime = time);
        public MailDataBuilder WithDeadline(long time) => With(() => _mail.ReceiveDeadline = time);
        public MailDataBuilder WithLevelLimit(int level) => With(() => _mail.LevelLimit = level);
        public MailDataBuilder WithSource(MailSource source) => With(() => _mail.Source = source);
        public MailDataBuilder WithServer(int server) => With(() => _mail.Server = server);
        public MailDataBuilder WithRewards(List<MailReward>? rewards) => With(() => _mail.Rewards = rewards ?? _mail.Rewards);
        public MailDataBuilder AddReward(MailReward reward) => With(() => _mail.Rewards.Add(reward));

        public MailData Build() => _mail;

        private MailDataBuilder With(Action set)
        {
            set();
            return this;
        }
    }
}

public enum MailSource
{
    Global = 0,
    Local = 1,
    InApp = 2,
    Restore = 3,
    Coupon = 4,
    Tool = 5,
    RankingReward = 6,
    DailyReward = 7,
    UnclaimedPass = 8,
}
