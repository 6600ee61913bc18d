namespace Quorvane.Economy;

/// <summary>The balances of one family of currencies. They are the items of the save itself; each can be observed.</summary>
public sealed class CurrencyStorage<TItem, TCurrency> : IDisposable
    where TItem : WalletItem<TItem, TCurrency>, new()
    where TCurrency : struct, Enum
{
    private readonly Dictionary<TCurrency, TItem> _currencies = [];
    private readonly Dictionary<TCurrency, ReactiveProperty<BigInteger>> _currencyObservers = [];

    /// <summary>Rises with every change, so that lists know when to be made anew.</summary>
    public int Revision { get; private set; }

    /// <summary>Binds every currency to its entry in the save. Entries of unknown names stay there untouched.</summary>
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

    /// <summary>Changes the balance, tells who observes it, and answers an item with the change.</summary>
    public TItem Add(TCurrency type, BigInteger amount)
    {
        Set(type, GetAmount(type) + amount);
        return ChangeOf(type, amount);
    }

    public TItem Use(TCurrency type, BigInteger amount)
    {
        Set(type, GetAmount(type) - amount);
        return ChangeOf(type, amount);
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

    private static TItem ChangeOf(TCurrency type, BigInteger amount)
    {
        var change = new TItem();
        change.Set(type, amount);
        return change;
    }
}
