namespace Quorvane.Economy;

/// <summary>Observable balances of one currency family, backed by the items in the save.</summary>
public sealed class CurrencyStorage<TItem, TCurrency> : IDisposable
    where TItem : WalletItem<TItem, TCurrency>, new()
    where TCurrency : struct, Enum
{
    private readonly Dictionary<TCurrency, TItem> _currencies = [];
    private readonly Dictionary<TCurrency, ReactiveProperty<BigInteger>> _currencyObservers = [];

    /// <summary>Incremented on every change, so lists know when to rebuild.</summary>
    public int Revision { get; private set; }

    /// <summary>Binds each currency to its save entry. Entries with unknown names are left untouched.</summary>
    public void Init(Dictionary<string, TItem> saved)
    {
        foreach (var type in Enum.GetValues<TCurrency>())
        {
            if (!saved.TryGetValue(type.ToString(), out var item))
                saved[type.ToString()] = item = new TItem();
            item.SetSubType(type);
            _currencies[type] = item;
            _currencyObservers[type] = new ReactiveProperty<BigInteger>(item.Amount);
        }
    }

    public BigInteger GetAmount(TCurrency type) => _currencies.GetValueOrDefault(type)?.Amount ?? 0;

    public ReactiveProperty<BigInteger> GetObservable(TCurrency type) => _currencyObservers[type];

    /// <summary>Changes the balance, notifies observers, and returns the change as an item.</summary>
    public TItem Add(TCurrency type, BigInteger amount)
    {
        Set(type, GetAmount(type) + amount);
        return CreateChange(type, amount);
    }

    public TItem Use(TCurrency type, BigInteger amount)
    {
        Set(type, GetAmount(type) - amount);
        return CreateChange(type, amount);
    }

    public void Set(TCurrency type, BigInteger amount)
    {
        if (!_currencies.TryGetValue(type, out var item))
            return;
        Revision++;
        item.SetAmount(amount);
        _currencyObservers[type].Value = amount;
    }

    public void Dispose()
    {
        foreach (var observer in _currencyObservers.Values)
            observer.Dispose();
        _currencyObservers.Clear();
        _currencies.Clear();
    }

    private static TItem CreateChange(TCurrency type, BigInteger amount)
    {
        var change = new TItem();
        change.Set(type, amount);
        return change;
    }
}
