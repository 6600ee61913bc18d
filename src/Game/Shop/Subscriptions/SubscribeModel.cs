namespace Quorvane.Shop;

/// <summary>Brings something at once, and then something each day for as long as it lasts.</summary>
public sealed class SubscribeModel(string pid, SubscribeType type) : IShopModel
{
    public const int Endless = -1;

    public string Pid => pid;
    public SubscribeType SubscribeType => type;
    public required int Price { get; init; }

    /// <summary>In days; <see cref="Endless"/> when it is bought for good.</summary>
    public required int Duration { get; init; }

    /// <summary>How many times its price it is worth.</summary>
    public int BenefitValue { get; init; }

    public required IReadOnlyList<ItemBase> ImmediateReward { get; init; }
    public required IReadOnlyList<ItemBase> DailyReward { get; init; }
    public int BuyMax => -1;
    public ResetCycle ResetCycle => ResetCycle.Daily;
    public bool IsForMoney => true;

    public string GetName() => Lang.GetStringFromKey("shop_" + pid);
}
