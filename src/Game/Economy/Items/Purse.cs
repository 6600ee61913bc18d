namespace Quorvane.Economy;

/// <summary>An ordinary or event currency, with the player's balance.</summary>
public readonly record struct Purse
{
    private readonly EventCurrencyType _eventType = EventCurrencyType.None;

    public Purse(CurrencyType type) => Type = type;

    public Purse(EventCurrencyType type) => _eventType = type;

    public CurrencyType Type { get; } = CurrencyType.None;

    public BigInteger Amount => IsEventCurrency ? Items.Get(_eventType) : Items.Get(Type);

    public string Name => IsEventCurrency ? _eventType.GetName() : Type.GetName();

    public string Icon => (IsEventCurrency ? _eventType.GetImage() : Type.GetImage())?.Name ?? "";

    /// <summary>Where the currency can be earned.</summary>
    public IReadOnlyList<ViewLocale> Sources => (IsEventCurrency ? _eventType.GetGoto() : Type.GetGoto()) ?? [];

    /// <summary>How it replenishes; null if it doesn't.</summary>
    public string? RefillText => Type.GetRefillText();

    /// <summary>What the store offers when it runs short.</summary>
    public IReadOnlyList<PidType> Offers => (IsEventCurrency ? _eventType.GetLackCurrencyPids() : Type.GetLackCurrencyPids()) ?? [];

    private bool IsEventCurrency => _eventType != EventCurrencyType.None;

    private static ItemManager Items => Main.Instance.Get<ItemManager>();

    public static implicit operator Purse(CurrencyType type) => new(type);

    public static implicit operator Purse(EventCurrencyType type) => new(type);

    public bool CanPay(BigInteger amount) => Amount >= amount;

    /// <summary>Whether that much is there; if not, a notice says where to get more.</summary>
    public bool CheckWithNotice(BigInteger amount) => IsEventCurrency
        ? Items.CheckAmount(_eventType, amount, showNotice: true)
        : Items.CheckAmount(Type, amount, showNotice: true);

    public void ReportShortage(BigInteger needed)
    {
        Notices.Current?.ShowShortage(this, needed);
        if (IsEventCurrency)
            EventTracker.LackCurrency(_eventType);
        else
            EventTracker.LackCurrency(Type);
    }

    public bool Pay(BigInteger amount, ActionLogDetailType detailType, ItemTrace trace) => IsEventCurrency
        ? Items.Use(_eventType, amount, ActionLogType.Purchase, detailType, trace)
        : Items.Use(Type, amount, ActionLogType.Purchase, detailType, trace);

    public ItemBase ToItem(BigInteger amount) => IsEventCurrency ? new EventCurrencyItem(_eventType, amount) : new CurrencyItem(Type, amount);
}
