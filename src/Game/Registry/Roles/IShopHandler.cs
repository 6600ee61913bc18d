namespace Quorvane.Registry;

/// <summary>A service that sells something.</summary>
public interface IShopHandler : IManager, IBadgeHandler
{
    string ShopName => ShopType.ToString();
    ShopType ShopType { get; }
    ShopDataContainer? GetShopData(string productId);
    IReadOnlyList<IShopModel> GetShopMeta();
    void FinalizePurchase(string productId, int count, PurchaseSource source);
    void FinalizePurchaseAd(string productId, int count, PurchaseSource source);
}
