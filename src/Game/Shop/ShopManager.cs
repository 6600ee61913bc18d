namespace Quorvane.Shop;

/// <summary>Knows every shop of the game; each purchase begins and ends here.</summary>
public sealed class ShopManager(ItemManager itemManager) : IManagerRegistry<IShopHandler>, ISaveHandler
{
    private readonly OrderedDictionary<string, IShopHandler> _managers = [];
    private Dictionary<string, InAppBuyData> _purchases = [];

    public void Register(IShopHandler manager)
    {
        if (!_managers.TryAdd(manager.ShopName, manager))
            BLog.LogWarning("ShopManager already contains " + manager.ShopName);
    }

    /// <summary>Lets the player take a product for what it costs, be that nothing, an advertisement or a currency.</summary>
    public void BuyItemToInGame(ShopDataContainer product)
    {
        if (product is { CanBuy: true, Model: ShopModel { Price: > 0 } model })
        {
            if (itemManager.CheckAmount(model.CurrencyType, model.Price, showNotice: true))
                UIManager.Instance.PopBuy(model.Rewards[0], model.CurrencyType, model.Price, product.Remain, count => Finalize((int)count, isAd: false));
        }
        else if (product.CanBuy)
            Finalize(1, isAd: false);
        else if (product.HasAdRemain)
            AdManager.Instance.ShowReward(_ => Finalize(1, isAd: true), product.Pid);

        void Finalize(int count, bool isAd) => FinalizePurchase(product.Pid, count, PurchaseSource.Purchase, isAd);
    }

    /// <summary>Lets the shop that has the product grant it, and saves; false when no shop has it, or has none left.</summary>
    public bool FinalizePurchase(string? productId, int count, PurchaseSource source, bool isAd)
    {
        if (string.IsNullOrEmpty(productId) || _managers.Values.FirstOrDefault(shop => shop.GetShopData(productId) is not null) is not { } seller)
            return false;
        if (!(isAd ? seller.FinalizePurchaseAd(productId, count, source) : seller.FinalizePurchase(productId, count, source)))
            return false;
        Book(productId, source);
        if (seller.GetShopData(productId)?.Model is ShopModel model)
        {
            Notices.Current?.Toast(Lang.K.main_complete_purchase(model.GetName()));
            foreach (var reward in model.Rewards)
                EventTracker.BuyShopItem(reward.GetSubType());
        }
        _ = Main.Instance.Get<SaveManager>()?.Save();
        return true;
    }

    public void InitSaveData(SaveData saveData, IStatData statData) => _purchases = (saveData.ItemData ??= new ItemData()).ShopData.BuyData;

    public void SaveData(SaveData saveData, IStatData statData)
    {
    }

    public void Dispose() => _managers.Clear();

    private void Book(string productId, PurchaseSource source)
    {
        if (!_purchases.TryGetValue(productId, out var purchase))
            _purchases[productId] = purchase = new InAppBuyData();
        purchase.Count++;
        if (source == PurchaseSource.Restored)
            purchase.Restored++;
    }
}
