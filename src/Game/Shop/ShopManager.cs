namespace Quorvane.Shop;

/// <summary>Knows every shop of the game.</summary>
public sealed class ShopManager(ItemManager itemManager) : IManagerRegistry<IShopHandler>, ISaveHandler
{
    private readonly OrderedDictionary<string, IShopHandler> _managers = [];

    public IReadOnlyDictionary<string, IShopHandler> Managers => _managers;

    private ItemManager Items => itemManager;

    public void Register(IShopHandler manager)
    {
        if (!_managers.TryAdd(manager.ShopName, manager))
            BLog.LogWarning("ShopManager already contains " + manager.ShopName);
    }

    /// <summary>Lets the shop that has the product grant it, and saves; false when no shop has it.</summary>
    public bool FinalizePurchase(string? productId, int count, PurchaseSource source, bool isAd)
    {
        if (string.IsNullOrEmpty(productId) || _managers.Values.FirstOrDefault(shop => shop.GetShopData(productId) is not null) is not { } seller)
            return false;
        if (isAd)
            seller.FinalizePurchaseAd(productId, count, source);
        else
            seller.FinalizePurchase(productId, count, source);
        _ = Main.Instance.Get<SaveManager>()?.Save();
        return true;
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        if (saveData.ItemData is { } items)
            items.ShopData ??= new ShopData();
    }

    public void SaveData(SaveData saveData, IStatData statData)
    {
    }

    public void Dispose() => _managers.Clear();
}
