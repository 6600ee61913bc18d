namespace Quorvane.Events;

/// <summary>Holds the event currency balances. Add and spend only through <see cref="ItemManager"/>.</summary>
public sealed class EventCurrencyManager : ICurrencyHandler<EventCurrencyType>
{
    private readonly CurrencyStorage<EventCurrencyItem, EventCurrencyType> _storage = new();

    public ItemType ItemType => ItemType.EventCurrency;

    public ItemBase Add(EventCurrencyType type, BigInteger amount) => _storage.Add(type, amount);

    public ItemBase Use(EventCurrencyType type, BigInteger amount) => _storage.Use(type, amount);

    public BigInteger GetAmount(EventCurrencyType type) => _storage.GetAmount(type);

    public IDisposable SubscribeCurrency(EventCurrencyType type, Action<BigInteger> onNext) => GetObservable(type).Subscribe(onNext);

    public Observable<BigInteger> GetObservable(EventCurrencyType type) => _storage.GetObservable(type);

    public void Reset(EventCurrencyType type) => _storage.Set(type, 0);

    public List<ItemBase> Add(ItemBase item) => item is EventCurrencyItem currency ? [Add(currency.SubType, currency.Amount)] : [];

    public List<ItemBase> Add(RewardData reward) =>
        reward.ReadSubType<EventCurrencyType>(ItemType, "currency") is { } type ? [Add(type, reward.Amount.ToBigInteger())] : [];

    public void Use(ItemBase item)
    {
        if (item is EventCurrencyItem currency)
            Use(currency.SubType, currency.Amount);
    }

    public ItemBase? ConvertToDisplayItem(RewardData item) =>
        item.ReadSubType<EventCurrencyType>(ItemType, "currency") is { } type ? new EventCurrencyItem(type, item.Amount.ToBigInteger()) : null;

    public void InitSaveData(SaveData saveData, IStatData statData) => _storage.Init(saveData.CurrencyData.EventCurrency ??= []);

    public void Dispose() => _storage.Dispose();
}
