namespace Quorvane.Events;

/// <summary>Runs a family of events: binds their records, follows the server's schedule, and serves quests and shops.</summary>
public abstract class EventFamily : ISaveHandler, IQuestHandler, IShopHandler, IDailyResetHandler
{
    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly ItemManager _items;
    private IDisposable? _scheduleSubscription;

    protected EventFamily(ItemManager items, EventInstance[] events)
    {
        (_items, Events) = (items, events);
        foreach (var instance in events)
            instance.OnIsBadge.Subscribe(_ => UpdateBadge());
    }

    public abstract string ShopName { get; }

    public ShopType ShopType => ShopType.Event;

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    protected EventInstance[] Events { get; }

    /// <summary>Called every frame: no LINQ.</summary>
    public EventInstance? GetEventData(MainEventType type)
    {
        foreach (var instance in Events)
        {
            if (instance.Type == type)
                return instance;
        }
        return null;
    }

    public IEnumerable<IQuestData> GetQuests() =>
        Events.SelectMany(static instance => instance.GetContents<IEventQuestHandler>()).SelectMany(static quests => quests.GetQuests());

    public ShopDataContainer? GetShopData(string productId) => FindShop(productId)?.Containers[productId];

    public bool FinalizePurchase(string productId, int count, PurchaseSource source) => FindShop(productId)?.Buy(productId, count, source) is true;

    /// <summary>Events have no ad-paid products.</summary>
    public bool FinalizePurchaseAd(string productId, int count, PurchaseSource source) => false;

    /// <summary>Opens and closes events as time passes, not only when their schedule is published.</summary>
    public void CheckActive()
    {
        foreach (var instance in Events)
            instance.CheckActive();
    }

    public void CheckBadge()
    {
        foreach (var instance in Events)
            instance.CheckBadge();
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        var records = RecordsIn(saveData.PlayDataExt);
        foreach (var instance in Events)
        {
            var name = instance.Type.ToString();
            if (!records.TryGetValue(name, out var record))
                records[name] = record = new EventSaveData();
            instance.InitSaveData(record);
        }
        _scheduleSubscription?.Dispose();
        _scheduleSubscription = SubscribeData.EventMap.Subscribe(ApplySchedule);
    }

    public virtual void SaveData(SaveData saveData, IStatData statData)
    {
    }

    public void DailyReset(long resetTime)
    {
        foreach (var instance in Events)
        {
            foreach (var content in instance.GetContents<IEventDailyResettable>())
                content.DailyReset(resetTime);
            instance.CheckActive();
        }
    }

    public void Dispose()
    {
        _scheduleSubscription?.Dispose();
        foreach (var instance in Events)
            instance.Dispose();
        _isBadge.Dispose();
    }

    /// <summary>The records of the family's events by their names.</summary>
    protected abstract Dictionary<string, EventSaveData> RecordsIn(PlayDataExt play);

    private EventShop? FindShop(string productId) =>
        Events.SelectMany(static instance => instance.GetContents<EventShop>()).FirstOrDefault(shop => shop.Containers.ContainsKey(productId));

    /// <summary>Applies the whole schedule on every update, which also retries the mails still owed.</summary>
    private void ApplySchedule(Dictionary<string, EventType>? schedule)
    {
        foreach (var entry in schedule?.Values ?? Enumerable.Empty<EventType>())
        {
            if (!Enum.TryParse<MainEventType>(entry.EventName, ignoreCase: true, out var type) || GetEventData(type) is not { } instance)
                continue;
            var period = new EventPeriod(entry.On, entry.Start, entry.End);
            if (entry.IsShop)
                instance.GetContent<EventCurrencyShop>()?.SetStatus(period);
            else if (entry.IsPackage)
                instance.GetContent<EventPackageShop>()?.SetStatus(period);
            else
                ApplyPeriod(instance, period, entry.Ver);
        }
    }

    private void ApplyPeriod(EventInstance instance, EventPeriod period, int version)
    {
        if (instance.VersionReset(version, period))
        {
            foreach (var currency in instance.Currencies)
                _items.ResetEventCurrency(currency);
            instance.NotifyVersionResetCompleted();
        }
        instance.SetStatus(period);
        instance.MailPendingRewards();
    }

    private void UpdateBadge() => _isBadge.Value = Array.Exists(Events, static instance => instance.OnIsBadge.CurrentValue);
}
