namespace Quorvane.Economy;

/// <summary>An ordinary or event currency, with the player's balance.</summary>
public readonly record struct Purse
{
    private readonly CurrencyType _type = CurrencyType.None;
    private readonly EventCurrencyType _eventType = EventCurrencyType.None;

    public Purse(CurrencyType type) => _type = type;

    public Purse(EventCurrencyType type) => _eventType = type;

    public CurrencyType Type => _type;

    public BigInteger Amount => IsEventCurrency ? Items.Get(_eventType) : Items.Get(_type);

    public string Name => IsEventCurrency ? _eventType.GetName() : _type.GetName();

    public string Icon => (IsEventCurrency ? _eventType.GetImage() : _type.GetImage())?.Name ?? "";

    /// <summary>Where the currency can be earned.</summary>
    public IReadOnlyList<ViewLocale> Sources => (IsEventCurrency ? _eventType.GetGoto() : _type.GetGoto()) ?? [];

    /// <summary>How it replenishes; null if it doesn't.</summary>
    public string? RefillText => _type.GetRefillText();

    /// <summary>What the store offers when it runs short.</summary>
    public IReadOnlyList<PidType> Offers => (IsEventCurrency ? _eventType.GetLackCurrencyPids() : _type.GetLackCurrencyPids()) ?? [];

    private bool IsEventCurrency => _eventType != EventCurrencyType.None;

    private static ItemManager Items => Main.Instance.Get<ItemManager>();

    public static implicit operator Purse(CurrencyType type) => new(type);

    public static implicit operator Purse(EventCurrencyType type) => new(type);

    public bool CanPay(BigInteger amount) => Amount >= amount;

    /// <summary>Whether that much is there; if not, a notice says where to get more.</summary>
    public bool CheckWithNotice(BigInteger amount) => IsEventCurrency
        ? Items.CheckAmount(_eventType, amount, showNotice: true)
        : Items.CheckAmount(_type, amount, showNotice: true);

    public void ReportShortage(BigInteger needed)
    {
        Notices.Current?.ShowShortage(this, needed);
        if (IsEventCurrency)
            EventTracker.LackCurrency(_eventType);
        else
            EventTracker.LackCurrency(_type);
    }

    public bool Pay(BigInteger amount, ActionLogType logType, ActionLogDetailType detailType, ItemTrace trace) => IsEventCurrency
        ? Items.Use(_eventType, amount, logType, detailType, trace)
        : Items.Use(_type, amount, logType, detailType, trace);

    public ItemBase ToItem(BigInteger amount) => IsEventCurrency ? new EventCurrencyItem(_eventType, amount) : new CurrencyItem(_type, amount);
}
