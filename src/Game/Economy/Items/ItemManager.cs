namespace Quorvane.Economy;

/// <summary>
/// The only way to add or remove items; each type is held by one service. Every change is
/// totaled in the save, logged and counted for quests here, so callers can't forget to.
/// </summary>
public sealed partial class ItemManager(SaveManager saves, QuestManager quests) : IManagerRegistry<IItemHandler>, ISaveHandler
{
    private readonly Dictionary<ItemType, IItemHandler> _itemManagers = [];
    private ItemTotals _totals = new([]);

    private ICurrencyHandler<CurrencyType>? Currencies => _itemManagers.GetValueOrDefault(ItemType.Currency) as ICurrencyHandler<CurrencyType>;

    private ICurrencyHandler<EventCurrencyType>? EventCurrencies =>
        _itemManagers.GetValueOrDefault(ItemType.EventCurrency) as ICurrencyHandler<EventCurrencyType>;

    private IStatueHandler? Statues => _itemManagers.GetValueOrDefault(ItemType.Statue) as IStatueHandler;

    public void Register(IItemHandler manager)
    {
        if (!_itemManagers.TryAdd(manager.ItemType, manager))
            Log.Error($"[Item] ItemManager already contains {manager.ItemType}");
    }

    public BigInteger Get(CurrencyType type) => Currencies?.GetAmount(type) ?? 0;

    public BigInteger Get(EventCurrencyType type) => EventCurrencies?.GetAmount(type) ?? 0;

    /// <summary>How many of such an item the player owns, regardless of the amount shown.</summary>
    public BigInteger CountOwned(ItemBase item) => item switch
    {
        CurrencyItem currency => Get(currency.SubType),
        EventCurrencyItem currency => Get(currency.SubType),
        _ => FindHandler(item.Type)?.CountOwned(item) ?? item.Amount,
    };

    /// <summary>Reports the balance now and on every change.</summary>
    public IDisposable SubscribeCurrency(CurrencyType type, Action<BigInteger> onNext) =>
        Currencies?.SubscribeCurrency(type, onNext) ?? Disposable.Empty;

    public IDisposable SubscribeCurrency(EventCurrencyType type, Action<BigInteger> onNext) =>
        EventCurrencies?.SubscribeCurrency(type, onNext) ?? Disposable.Empty;

    /// <summary>Whether the player can afford it; if not, a notice can say where to get more.</summary>
    public bool CheckAmount(CurrencyType type, BigInteger amount, bool showNotice = false) => IsEnough(Get(type), amount, type, showNotice);

    public bool CheckAmount(EventCurrencyType type, BigInteger amount, bool showNotice = false) => IsEnough(Get(type), amount, type, showNotice);

    /// <summary>Clears an event currency, including its totals.</summary>
    public void ResetEventCurrency(EventCurrencyType type)
    {
        if (EventCurrencies is not { } currencies)
            return;
        currencies.Reset(type);
        _totals.Delete(ItemType.EventCurrency, type.ToString());
    }

    public void DeleteCurrencyLog(CurrencyType type) => _totals.Delete(ItemType.Currency, type.ToString());

    public BigInteger AllGetItemAmount(ItemType type, string key) => _totals.GetEntry(type, key).all.get;

    public BigInteger AllUseItemAmount(ItemType type, string key) => _totals.GetEntry(type, key).all.use;

    public BigInteger DailyGetItemAmount(ItemType type, string key) => _totals.GetEntry(type, key).day?.get ?? 0;

    public BigInteger DailyUseItemAmount(ItemType type, string key) => _totals.GetEntry(type, key).day?.use ?? 0;

    public void InitSaveData(SaveData saveData, IStatData statData) => _totals = new ItemTotals(saveData.CurrencyData.Log);

    public void Dispose() => _itemManagers.Clear();

    private static bool IsEnough(BigInteger owned, BigInteger amount, Purse purse, bool showNotice)
    {
        var isEnough = amount.IsZero || owned >= amount;
        if (!isEnough && showNotice)
            purse.ReportShortage(amount);
        return isEnough;
    }

    private IItemHandler? FindHandler(ItemType type) => _itemManagers.GetValueOrDefault(type.GetManagerType());
}
