namespace Quorvane.Shop;

/// <summary>Grants a reward at once, and another each day while it lasts.</summary>
public sealed class SubscribeModel(string pid, SubscribeType type) : IShopModel
{
    public const int Endless = -1;

    public string Pid => pid;
    public SubscribeType SubscribeType => type;
    public required int Price { get; init; }

    /// <summary>In days; <see cref="Endless"/> if it never expires.</summary>
    public required int Duration { get; init; }

    /// <summary>Value as a multiple of the price.</summary>
    public int BenefitValue { get; init; }

    public required IReadOnlyList<ItemBase> ImmediateReward { get; init; }
    public required IReadOnlyList<ItemBase> DailyReward { get; init; }
    public int BuyMax => -1;
    public ResetCycle ResetCycle => ResetCycle.Daily;
    public bool IsForMoney => true;

    public string GetName() => Lang.GetStringFromKey("shop_" + pid);
}
