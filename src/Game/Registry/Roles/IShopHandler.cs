namespace Quorvane.Registry;

/// <summary>A service that sells something.</summary>
public interface IShopHandler : IManager, IBadgeHandler
{
    string ShopName => ShopType.ToString();
    ShopType ShopType { get; }
    ShopDataContainer? GetShopData(string productId);

    /// <summary>What a purchase brings at once.</summary>
    IReadOnlyList<ItemBase> GetGoods(string productId) => GetShopData(productId)?.Model is ShopModel goods ? goods.Rewards : [];

    /// <summary>Takes the price and grants the goods; false when that can't be, and then nothing has changed.</summary>
    bool FinalizePurchase(string productId, int count, PurchaseSource source);

    /// <summary>Grants what an advertisement has paid for.</summary>
    bool FinalizePurchaseAd(string productId, int count, PurchaseSource source);
}
