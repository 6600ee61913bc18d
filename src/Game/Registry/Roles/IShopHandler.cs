namespace Quorvane.Registry;

/// <summary>A service that sells something.</summary>
public interface IShopHandler : IManager, IBadgeHandler
{
    string ShopName => ShopType.ToString();
    ShopType ShopType { get; }
    ShopDataContainer? GetShopData(string productId);

    /// <summary>What a purchase grants at once.</summary>
    IReadOnlyList<ItemBase> GetGoods(string productId) => GetShopData(productId)?.Model is ShopModel model ? model.Rewards : [];

    /// <summary>Takes the price and grants the goods; if that fails, returns false and changes nothing.</summary>
    bool FinalizePurchase(string productId, int count, PurchaseSource source);

    /// <summary>Grants what watching an ad paid for.</summary>
    bool FinalizePurchaseAd(string productId, int count, PurchaseSource source);
}
