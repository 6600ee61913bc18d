namespace Quorvane.Registry;

/// <summary>Currencies, and a log of all items gained and used.</summary>
public sealed class CurrencyData
{
    public CheckPointData? CheckPoint { get; set; }

    /// <summary>By currency name; the currency manager adds missing ones.</summary>
    public Dictionary<string, CurrencyItem>? Currency { get; set; }

    public Dictionary<string, EventCurrencyItem>? EventCurrency { get; set; }

    /// <summary>Reset time of the logs' last daily reset.</summary>
    public long LogDailyReset { get; set; }

    public Dictionary<ItemType, Dictionary<string, LogItem>> Log { get; set; } = [];
}
