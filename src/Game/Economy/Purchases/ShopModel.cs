namespace Quorvane.Economy;

/// <summary>A row of a shop's catalogue.</summary>
public sealed class ShopModel(string pid, params IReadOnlyList<ItemBase> rewards) : IShopModel
{
    private const int WonPerPoint = 100;

    public string Pid => pid;

    /// <summary>What one unit grants.</summary>
    public IReadOnlyList<ItemBase> Rewards => rewards;

    /// <summary>None for what is free, comes for an advertisement, or costs money.</summary>
    public CurrencyType CurrencyType { get; init; } = CurrencyType.None;

    /// <summary>The currency of an event, if the product is paid with one.</summary>
    public EventCurrencyType EventCurrencyType { get; init; } = EventCurrencyType.None;

    /// <summary>In won, where it costs money.</summary>
    public int Price { get; init; }

    public int BuyMax { get; init; }

    /// <summary>Purchases by advertisement allowed until the next reset.</summary>
    public int AdMax { get; init; }

    public ResetCycle ResetCycle { get; init; } = ResetCycle.None;

    /// <summary>In percent; the price is already the lower one.</summary>
    public int DiscountRate { get; init; }

    /// <summary>How many times its price the product is worth.</summary>
    public int BenefitValue { get; init; }

    /// <summary>Where the reward is of use. The product stays away until the player gets there.</summary>
    public ViewLocale UsedIn { get; init; } = ViewLocale.None;

    /// <summary>The chapter that the player must have reached.</summary>
    public int Chapter { get; init; }

    public bool IsFree => Price == 0 && BuyMax != 0;

    public bool IsForMoney => Price > 0 && CurrencyType == CurrencyType.None && EventCurrencyType == EventCurrencyType.None;

    public Purse Purse => EventCurrencyType == EventCurrencyType.None ? CurrencyType : EventCurrencyType;

    public string GetName() => Lang.TryGetStringFromKey("shop_" + pid, out var name) ? name : rewards[0].GetName();

    /// <summary>The rewards with the points that the player gets for supporting the game.</summary>
    public IEnumerable<ItemBase> GetAllRewards() =>
        IsForMoney ? rewards.Append(new CurrencyItem(CurrencyType.InAppPoint, Price / WonPerPoint)) : rewards;
}
