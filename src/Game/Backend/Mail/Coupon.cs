namespace Quorvane.Backend;

/// <summary>What a coupon code grants, and the result of trying to use it.</summary>
public sealed class Coupon
{
    public string? Code { get; set; }
    public string? Title { get; set; }
    public string? Text { get; set; }

    /// <summary>Valid up to this time.</summary>
    public long End { get; set; }

    public MailReward[]? Rewards { get; set; }
    public Dictionary<string, MailMultilingual>? Lan { get; set; }
    public long Remain { get; set; }
    public long Time { get; set; }
    public CouponState State { get; set; }
    public int LevelLimit { get; set; }
    public int Server { get; set; }

    /// <summary>The mail that delivers the rewards.</summary>
    public MailData ToMail(string code, long time) => MailData.Builder()
        .WithMailId("coupon_" + code)
        .WithTimestamp(time)
        .WithSender("Local")
        .WithTitle(MailMultilingual.TitleOf(Lan, Title))
        .WithText(MailMultilingual.TextOf(Lan, Text))
        .WithRewards(Rewards?.ToList())
        .WithLevelLimit(LevelLimit)
        .WithSource(MailSource.Coupon)
        .Build();
}

public enum CouponState
{
    NotExist = 0,
    Expired = 1,
    SoldOut = 2,
    Used = 3,
    Valid = 4,
}

/// <summary>A coupon as the backend stores it. <see cref="Remain"/> counts down with each use.</summary>
public sealed class CouponContainer : DataContainer
{
    public string? Code { get; set; }
    public long End { get; set; }
    public long Remain { get; set; }
}
