namespace Quorvane.Shop;

/// <summary>A row of a shop's catalogue.</summary>
public sealed class ShopModel(string pid, params IReadOnlyList<ItemBase> rewards) : IShopModel
{
    public string Pid => pid;

    /// <summary>What one unit grants.</summary>
    public IReadOnlyList<ItemBase> Rewards => rewards;

    /// <summary>None for what is free, comes for an advertisement, or costs money.</summary>
    public CurrencyType CurrencyType { get; init; } = CurrencyType.None;

    public int Price { get; init; }
    public int BuyMax { get; init; }

    /// <summary>Purchases by advertisement allowed until the next reset.</summary>
    public int AdMax { get; init; }

    public ResetCycle ResetCycle { get; init; } = ResetCycle.None;

    /// <summary>In percent; the price is already the lower one.</summary>
    public int DiscountRate { get; init; }

    /// <summary>Where the reward is of use. The product stays away until the player gets there.</summary>
    public ViewLocale UsedIn { get; init; } = ViewLocale.None;

    public bool IsFree => Price == 0 && BuyMax != 0;

    /// <summary>A store would have to take the money, and there is none.</summary>
    public bool IsForMoney => Price > 0 && CurrencyType == CurrencyType.None;

    public string GetName() => Lang.TryGetStringFromKey("shop_" + pid, out var name) ? name : rewards[0].GetName();
}
