namespace Quorvane.Shop;

/// <summary>A subscription and its remaining time. It ends at midnight UTC.</summary>
public sealed class ShopSubscribeDataContainer(SubscribeModel model, SubscribeSaveData record) : ShopDataContainer(model, record)
{
    public SubscribeModel Subscription => model;

    public bool IsBuy => record.BuyTime > 0 && (model.Duration == SubscribeModel.Endless || TimeUtils.GetCurrentDateTime() < EndDate);

    /// <summary>Can't be bought again while it lasts.</summary>
    public override bool CanBuy => !IsBuy;

    /// <summary>Whether today's reward is taken.</summary>
    public bool IsGetDailyReward => IsBuy && record.DailyGetTime >= record.ResetTime;

    /// <summary>Whole days after today; -1 when it never ends.</summary>
    public int RemainDay => model.Duration == SubscribeModel.Endless ? SubscribeModel.Endless
        : Math.Max(0, (EndDate - TimeUtils.GetCurrentDateTime().Date).Days - 1);

    public TimeSpan RemainTime => EndDate - TimeUtils.GetCurrentDateTime();

    private DateTime EndDate => TimeUtils.TimestampToDateTime(record.BuyTime).Date.AddDays(model.Duration);

    /// <summary>Whether today's reward can be claimed.</summary>
    public bool HasDailyReward => IsBuy && !IsGetDailyReward;

    public void MarkDailyReward()
    {
        record.DailyGetTime = TimeUtils.GetCurrentTime();
        record.GetTotal++;
    }

    /// <summary>A new day brings a new reward.</summary>
    public void BeginDay(long resetTime) => record.ResetTime = Math.Max(record.ResetTime, resetTime);
}
