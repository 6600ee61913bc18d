namespace Quorvane.Economy;

/// <summary>A row of a shop's catalogue.</summary>
public sealed class ShopModel(string pid, params IReadOnlyList<ItemBase> rewards) : IShopModel
{
    private const int WonPerPoint = 100;

    public string Pid => pid;

    /// <summary>What one unit grants.</summary>
    public IReadOnlyList<ItemBase> Rewards => rewards;

    /// <summary>None if free, paid by ad, or priced in money.</summary>
    public CurrencyType CurrencyType { get; init; } = CurrencyType.None;

    /// <summary>Set if the price is in an event currency.</summary>
    public EventCurrencyType EventCurrencyType { get; init; } = EventCurrencyType.None;

    /// <summary>In won if priced in money.</summary>
    public int Price { get; init; }

    public int BuyMax { get; init; }

    /// <summary>Ad-paid purchases allowed until the next reset.</summary>
    public int AdMax { get; init; }

    public ResetCycle ResetCycle { get; init; } = ResetCycle.None;

    /// <summary>In percent; already deducted from the price.</summary>
    public int DiscountRate { get; init; }

    /// <summary>Value as a multiple of the price.</summary>
    public int BenefitValue { get; init; }

    /// <summary>Where the reward is used; the product is hidden until the player gets there.</summary>
    public ViewLocale UsedIn { get; init; } = ViewLocale.None;

    /// <summary>The chapter that the player must have reached.</summary>
    public int Chapter { get; init; }

    public bool IsFree => Price == 0 && BuyMax != 0;

    public bool IsForMoney => Price > 0 && CurrencyType == CurrencyType.None && EventCurrencyType == EventCurrencyType.None;

    public Purse Purse => EventCurrencyType == EventCurrencyType.None ? CurrencyType : EventCurrencyType;

    /// <summary>Without a text of its own, it is named after its first reward. A pass has none.</summary>
    public string GetName() => Lang.TryGetStringFromKey("shop_" + pid, out var name) ? name
        : rewards is [var first, ..] ? first.GetName() : Lang.GetStringFromKey("shop_" + pid);

    /// <summary>The rewards, plus the points earned by spending money.</summary>
    public IEnumerable<ItemBase> GetAllRewards() =>
        IsForMoney ? rewards.Append(new CurrencyItem(CurrencyType.InAppPoint, Price / WonPerPoint)) : rewards;
}
