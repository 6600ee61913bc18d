namespace Quorvane.Shop;

/// <summary>A shop with a catalogue: takes the price, grants what is bought, and keeps to the limits of each day, week and month.</summary>
public abstract class BaseShopHandler(ItemManager items, StageManager stages, ItemTrace trace) : IShopHandler, ISaveHandler, IResetHandler, IContentLockBinder
{
    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly OrderedDictionary<string, ShopDataContainer> _products = [];
    private ShopContentData _record = new();
    private IContentLockManager? _locks;
    private IDisposable? _progress;

    public abstract ShopType ShopType { get; }

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>What the player finds on the shelves, sold out or not.</summary>
    public IReadOnlyList<ShopDataContainer> Shelf =>
        [.. _products.Values.Where(product => product.Model is ShopModel { IsForMoney: false } model && _locks?.IsLocked(model.UsedIn) is not true)];

    protected abstract IReadOnlyList<ShopModel> Catalogue { get; }

    /// <summary>The shop itself may still be closed.</summary>
    protected abstract ViewLocale Place { get; }

    public ShopDataContainer? GetShopData(string productId) => _products.GetValueOrDefault(productId);

    public bool FinalizePurchase(string productId, int count, PurchaseSource source)
    {
        // Only what was paid for with money is ever restored.
        if (source is PurchaseSource.Restored || count < 1
            || GetShopData(productId) is not { CanBuy: true, Model: ShopModel model } product || product.Remain < count)
            return false;
        var price = (BigInteger)model.Price * count;
        if (!items.CheckAmount(model.CurrencyType, price, showNotice: true))
            return false;
        Grant(product, model, count, isAd: false);
        if (price > 0)
            items.Use(model.CurrencyType, price, ActionLogType.Purchase, ActionLogDetailType.Use, trace);
        return true;
    }

    public bool FinalizePurchaseAd(string productId, int count, PurchaseSource source)
    {
        if (GetShopData(productId) is not { SaveData: ShopSaveData record, Model: ShopModel model } product || count < 1 || record.AdCount < count)
            return false;
        Grant(product, model, count, isAd: true);
        return true;
    }

    public void CheckBadge() => _isBadge.Value = _locks?.IsLocked(Place) is not true && Shelf.Any(product => product.IsGift);

    public void SetContentLockManager(IContentLockManager contentLockManager) => _locks = contentLockManager;

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        var shops = (saveData.ItemData ??= new ItemData()).ShopData.SaveData ??= [];
        if (!shops.TryGetValue(ShopType, out var record))
            shops[ShopType] = record = new ShopContentData();
        _record = record;
        var purchases = record.ShopData ??= [];
        foreach (var model in Catalogue)
        {
            // Of two records of one product the later one counts.
            if (purchases.FindLast(purchase => purchase.Pid == model.Pid) is not { } purchase)
                purchases.Add(purchase = new ShopSaveData(model.Pid, model.BuyMax));
            _products[model.Pid] = new ShopDataContainer(model, purchase);
        }
        _progress = stages.OnStageProgress.Subscribe(_ => CheckBadge());
    }

    public void SaveData(SaveData saveData, IStatData statData)
    {
    }

    public void Reset(ResetCycle resetCycle, long resetTime)
    {
        if (!Begin(resetCycle, resetTime))
            return;
        foreach (var product in _products.Values)
            product.Reset(resetCycle);
        CheckBadge();
    }

    public void Dispose() => _progress?.Dispose();

    protected virtual void Bought(int count)
    {
    }

    /// <summary>Notes the time of a reset; false when it has been applied before.</summary>
    private bool Begin(ResetCycle cycle, long time)
    {
        var last = cycle switch
        {
            ResetCycle.Daily => _record.Daily,
            ResetCycle.Weekly => _record.Weekly,
            ResetCycle.Monthly => _record.Monthly,
            _ => long.MaxValue,
        };
        if (last >= time)
            return false;
        if (cycle == ResetCycle.Daily)
            _record.Daily = time;
        else if (cycle == ResetCycle.Weekly)
            _record.Weekly = time;
        else
            _record.Monthly = time;
        return true;
    }

    private void Grant(ShopDataContainer product, ShopModel model, int count, bool isAd)
    {
        var granted = items.Add(model.Rewards.Select(reward => reward.Clone(reward.Amount * count)).ToList(),
            ActionLogType.Purchase, ActionLogDetailType.Purchase, trace, isMerge: true);
        product.SaveData!.Buy(model.Pid, count, isAd, isRestore: false);
        Notices.Current?.Rewards(granted);
        CheckBadge();
        Bought(count);
    }
}
