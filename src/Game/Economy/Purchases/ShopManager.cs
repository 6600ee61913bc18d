namespace Quorvane.Economy;

/// <summary>Knows every shop of the game; each purchase begins and ends here.</summary>
public sealed class ShopManager(SaveManager saves) : IManagerRegistry<IShopHandler>, ISaveHandler, IMonthlyResetHandler
{
    /// <summary>In won, like the prices. Must cover the most expensive offer, because some appear only once, for a day.</summary>
    public const int MonthlyCredit = 150_000;

    private readonly OrderedDictionary<string, IShopHandler> _managers = [];
    private ShopData _saveData = new();
    private StoreCreditSaveData _credit = new();

    /// <summary>Store credit, which pays for offers priced in money. Topped up monthly; unspent credit carries over.</summary>
    public long Credit => _credit.Left;

    public bool HasBought(string productId) => _saveData.BuyData.ContainsKey(productId);

    public void Register(IShopHandler manager)
    {
        if (!_managers.TryAdd(manager.ShopName, manager))
            Log.Error("[Shop] ShopManager already contains " + manager.ShopName);
    }

    /// <summary>Whether the shop has something to claim.</summary>
    public bool HasBadge(ShopType shop) => _managers.GetValueOrDefault(shop.ToString())?.OnIsBadge.CurrentValue is true;

    public ShopDataContainer? FindShopData(string productId) => FindShop(productId)?.GetShopData(productId);

    /// <summary>Sells a product that is free or paid by ad or in-game currency.</summary>
    public void BuyItemToInGame(ShopDataContainer product)
    {
        if (product is { CanBuy: true, Model: ShopModel { Price: > 0 } model })
        {
            if (model.Purse.CheckWithNotice(model.Price))
                Notices.Current?.Offer(model.Rewards[0], model.Purse, model.Price, product.Remain, count => Purchase(product, (int)count));
        }
        else if (product.CanBuy)
            Purchase(product, 1);
        else if (product.HasAdRemain)
            AdManager.Instance.ShowReward(_ => Purchase(product, 1, isAd: true), product.Pid);
    }

    /// <summary>Sells an offer for store credit after confirmation; free ones are granted at once.</summary>
    public void BuyItemToInApp(ShopDataContainer product)
    {
        if (!product.Model.IsForMoney)
        {
            BuyItemToInGame(product);
            return;
        }
        if (!product.CanBuy)
            return;
        var (price, credit) = (product.Model.Price.GetFullString(), Credit.GetFullString());
        if (Credit < product.Model.Price)
            Notices.Current?.Ask(Lang.K.main_store_credit, Lang.K.main_store_credit_short(price, credit, MonthlyCredit.GetFullString()));
        else
            Notices.Current?.Ask(product.Model.GetName(), Lang.K.main_store_credit_confirm(price, credit),
                () => Purchase(product, 1), Lang.K.main_purchase, FindShop(product.Pid)?.GetGoods(product.Pid));
    }

    /// <summary>Buys a product from its shop and saves; false if it is unknown, sold out or unaffordable.</summary>
    public bool FinalizePurchase(string? productId, int count, PurchaseSource source, bool isAd)
    {
        if (string.IsNullOrEmpty(productId) || FindShop(productId) is not { } shop || shop.GetShopData(productId) is not { Model: { } model })
            return false;
        var cost = model.IsForMoney ? (long)model.Price * count : 0;
        if (Credit < cost || !(isAd ? shop.FinalizePurchaseAd(productId, count, source) : shop.FinalizePurchase(productId, count, source)))
            return false;
        _credit.Left -= cost;
        RecordPurchase(productId, source);
        Notices.Current?.Toast(Lang.K.main_complete_purchase(model.GetName()), nameof(ShopManager));
        if (model.IsForMoney)
            CountPurchase(productId);
        else if (model is ShopModel shopModel)
        {
            foreach (var reward in shopModel.Rewards)
                EventTracker.BuyShopItem(reward.GetSubType());
        }
        _ = saves.Save();
        return true;
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _saveData = saveData.ItemData.ShopData;
        _credit = _saveData.Credit ??= new StoreCreditSaveData();
    }

    public void MonthlyReset(long resetTime)
    {
        if (_credit.Monthly >= resetTime)
            return;
        _credit.Left += MonthlyCredit * CountMonths(_credit.Monthly, resetTime);
        _credit.Monthly = resetTime;
    }

    public void Dispose() => _managers.Clear();

    /// <summary>Months without play count too; the first is the one in which the game is first opened.</summary>
    private static long CountMonths(long lastReset, long resetTime)
    {
        var (from, to) = (TimeUtils.TimestampToDateTime(lastReset), TimeUtils.TimestampToDateTime(resetTime));
        return lastReset == 0 ? 1 : Math.Max(1, 12 * (to.Year - from.Year) + to.Month - from.Month);
    }

    /// <summary>The shop may have closed while the player was deciding.</summary>
    private void Purchase(ShopDataContainer product, int count, bool isAd = false)
    {
        if (!FinalizePurchase(product.Pid, count, PurchaseSource.Purchase, isAd))
            Notices.Current?.Toast(Lang.K.main_soldout_late);
    }

    private IShopHandler? FindShop(string productId) => _managers.Values.FirstOrDefault(shop => shop.GetShopData(productId) is not null);

    private void RecordPurchase(string productId, PurchaseSource source)
    {
        if (!_saveData.BuyData.TryGetValue(productId, out var purchase))
            _saveData.BuyData[productId] = purchase = new InAppBuyData();
        purchase.Count++;
        if (source == PurchaseSource.Restored)
            purchase.Restored++;
    }

    private void CountPurchase(string productId)
    {
        if (_saveData.buyCount++ == 0)
            EventTracker.FirstPurchase(productId, saves.GetLoginCount());
        EventTracker.PurchaseProduct(productId, saves.GetLoginCount());
    }
}
