namespace Quorvane.Shop;

/// <summary>A shop with a catalogue: takes payment, grants purchases, and enforces daily, weekly and monthly limits.</summary>
public abstract class BaseShopHandler(ItemManager items, StageManager stages, ItemTrace trace) : IShopHandler, ISaveHandler, IResetHandler, IContentLockBinder
{
    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly OrderedDictionary<string, ShopDataContainer> _products = [];
    private IContentLockManager? _locks;

    public abstract ShopType ShopType { get; }

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>The products available to the player, sold out or not.</summary>
    public IReadOnlyList<ShopDataContainer> Shelf =>
        [.. _products.Values.Where(product => product.Model is ShopModel model && _locks?.IsLocked(model.UsedIn) is not true
            && stages.GetHighestStageToInt() >= stages.GetStageToInt(model.Chapter, 0))];

    protected abstract IReadOnlyList<ShopModel> Catalogue { get; }

    /// <summary>Where the shop is; it may be locked.</summary>
    protected abstract ViewLocale Locale { get; }

    protected ItemManager Items => items;

    /// <summary>The shop's limits, and the resets already applied to them.</summary>
    protected ShopContentData Record { get; private set; } = new();

    /// <summary>Whether something can be claimed while the shop is open.</summary>
    protected virtual bool HasBadge => Shelf.Any(static product => product.IsGift);

    public ShopDataContainer? GetShopData(string productId) => _products.GetValueOrDefault(productId);

    public IReadOnlyList<ItemBase> GetGoods(string productId) => GetShopData(productId) is { } product
        ? items.Merge(GetShopRewards(product).Where(static reward => reward is not CurrencyItem { SubType: CurrencyType.InAppPoint })
            .Select(static reward => reward.Clone()))
        : [];

    public bool FinalizePurchase(string productId, int count, PurchaseSource source) =>
        GetShopData(productId) is { } product && product.TrySell(count, source, trace, model => Grant(product, model, count, isAd: false));

    public bool FinalizePurchaseAd(string productId, int count, PurchaseSource source)
    {
        if (GetShopData(productId) is not { SaveData: ShopSaveData record, Model: ShopModel model } product || count < 1 || record.AdCount < count)
            return false;
        Grant(product, model, count, isAd: true);
        return true;
    }

    public void CheckBadge() => _isBadge.Value = _locks?.IsLocked(Locale) is not true && HasBadge;

    public void SetContentLockManager(IContentLockManager contentLockManager) => _locks = contentLockManager;

    public virtual void InitSaveData(SaveData saveData, IStatData statData)
    {
        var shops = saveData.ItemData.ShopData.SaveData ??= [];
        if (!shops.TryGetValue(ShopType, out var record))
            shops[ShopType] = record = new ShopContentData();
        Record = record;
        var purchases = record.ShopData ??= [];
        foreach (var model in Catalogue)
            _products[model.Pid] = new ShopDataContainer(model, ShopSaveData.FindOrAdd(purchases, model.Pid, model.BuyMax));
    }

    public void Reset(ResetCycle resetCycle, long resetTime)
    {
        if (!TryRecordReset(resetCycle, resetTime))
            return;
        foreach (var product in _products.Values)
            product.Reset(resetCycle);
        OnReset(resetCycle);
        CheckBadge();
    }

    public virtual void Dispose() => _isBadge.Dispose();

    /// <summary>What one unit grants.</summary>
    protected virtual IEnumerable<ItemBase> GetShopRewards(ShopDataContainer product) => ((ShopModel)product.Model).GetAllRewards();

    protected virtual void OnBought(string productId, int count)
    {
    }

    protected virtual void OnReset(ResetCycle cycle)
    {
    }

    /// <summary>Records a reset's time; false if it was already applied.</summary>
    private bool TryRecordReset(ResetCycle cycle, long time)
    {
        var lastReset = cycle switch
        {
            ResetCycle.Daily => Record.Daily,
            ResetCycle.Weekly => Record.Weekly,
            ResetCycle.Monthly => Record.Monthly,
            _ => long.MaxValue,
        };
        if (lastReset >= time)
            return false;
        if (cycle == ResetCycle.Daily)
            Record.Daily = time;
        else if (cycle == ResetCycle.Weekly)
            Record.Weekly = time;
        else
            Record.Monthly = time;
        return true;
    }

    private void Grant(ShopDataContainer product, ShopModel model, int count, bool isAd)
    {
        // Read before recording the purchase: the first one can grant more.
        var rewards = GetShopRewards(product).Select(reward => reward.Clone(reward.Amount * count)).ToList();
        var granted = items.Add(rewards, ActionLogType.Purchase, ActionLogDetailType.Purchase, trace, isMerge: true);
        product.SaveData!.Buy(model.Pid, count, isAd, isRestore: false);
        if (granted.Count > 0)
            Notices.Current?.ShowRewards(granted);
        OnBought(model.Pid, count);
        CheckBadge();
    }
}
