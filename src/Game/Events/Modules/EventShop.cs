namespace Quorvane.Events;

/// <summary>An event's shop. Its limits last for the season, except those of daily products.</summary>
public abstract class EventShop(EventServices services, ItemTrace trace, IReadOnlyList<ShopModel> catalogue) : EventContent
{
    private EventPeriod? _period;

    /// <summary>The products by id, in catalogue order. Replaced as a whole when the offers change.</summary>
    public IReadOnlyDictionary<string, ShopDataContainer> Containers { get; private set; } = new OrderedDictionary<string, ShopDataContainer>();

    /// <summary>Products the player can use, sold out or not.</summary>
    public IReadOnlyList<ShopDataContainer> Shelf =>
        [.. Containers.Values.Where(product => !services.Locks.IsLocked(((ShopModel)product.Model).UsedIn))];

    /// <summary>The opening times: the event's, unless the shop has its own.</summary>
    public EventPeriod Period => _period ?? Parent.Period;

    protected EventServices Services => services;

    protected ItemManager Items => services.Items;

    protected ItemTrace Trace => trace;

    public void SetStatus(EventPeriod period)
    {
        _period = period;
        CheckBadge();
    }

    public override bool IsActive() => Period.IsOpen && !Parent.IsLocked;

    public override void CreateSaveData(EventSaveData record)
    {
        var purchases = RecordsIn(record);
        Containers = new OrderedDictionary<string, ShopDataContainer>(catalogue.Select(model => KeyValuePair.Create(
            model.Pid, new ShopDataContainer(CurrentOfferFor(model), ShopSaveData.FindOrAdd(purchases, model.Pid, model.BuyMax)))));
        CheckBadge();
    }

    public bool Buy(string productId, int count, PurchaseSource source) =>
        IsActive() && Containers.GetValueOrDefault(productId) is { } product && product.TrySell(count, source, trace, model =>
        {
            Grant(model, count);
            product.SaveData!.Buy(productId, count, isAd: false, isRestore: false);
            CheckBadge();
        });

    protected abstract List<ShopSaveData> RecordsIn(EventSaveData record);

    /// <summary>What is sold now under the id of that product.</summary>
    protected virtual ShopModel CurrentOfferFor(ShopModel model) => model;

    protected virtual void Grant(ShopModel model, int count)
    {
        var rewards = model.GetAllRewards().Select(reward => reward.Clone(reward.Amount * count));
        var granted = Items.Add(rewards, ActionLogType.Purchase, ActionLogDetailType.Purchase, trace, isMerge: true);
        Notices.Current?.ShowRewards(granted);
    }

    protected override bool HasBadge() => Containers.Values.Any(static product => product.IsGift);
}

/// <summary>Sells for a currency earned in the event.</summary>
public sealed class EventCurrencyShop(EventServices services, ItemTrace trace, params IReadOnlyList<ShopModel> catalogue)
    : EventShop(services, trace, catalogue)
{
    public override void ResetSaveData(EventSaveData record, int newVersion) => record.CurrencyShop = null;

    protected override List<ShopSaveData> RecordsIn(EventSaveData record) => record.CurrencyShop ??= [];
}

/// <summary>Sells offers while the event lasts, with a free gift.</summary>
public sealed class EventPackageShop(EventServices services, ItemTrace trace, params IReadOnlyList<ShopModel> catalogue)
    : EventShop(services, trace, catalogue), IEventDailyResettable
{
    /// <summary>Once the event is over but the shop still open, these replace the products with the same ids.</summary>
    public IReadOnlyList<ShopModel> OffersAfterEvent { get; init; } = [];

    public override void OnActiveChanged(bool isActive)
    {
        if (Parent.Record is { } record)
            CreateSaveData(record);
    }

    public override void ResetSaveData(EventSaveData record, int newVersion) => record.Package = null;

    public void DailyReset(long resetTime)
    {
        if (Parent.Record is not { } record || record.PackageResetDaily >= resetTime)
            return;
        record.PackageResetDaily = resetTime;
        foreach (var product in Containers.Values)
            product.Reset(ResetCycle.Daily);
        CheckBadge();
    }

    protected override ShopModel CurrentOfferFor(ShopModel model) =>
        Parent.IsActive() ? model : OffersAfterEvent.FirstOrDefault(replacement => replacement.Pid == model.Pid) ?? model;

    protected override List<ShopSaveData> RecordsIn(EventSaveData record) => record.Package ??= [];
}
