namespace Quorvane.Registry;

/// <summary>Currencies, and what was got and used of every item.</summary>
public sealed class CurrencyData
{
    public CheckPointData? CheckPoint { get; set; }

    /// <summary>By the name of the currency; the currency manager fills in what is missing.</summary>
    public Dictionary<string, CurrencyItem>? Currency { get; set; }

    public Dictionary<string, EventCurrencyItem>? EventCurrency { get; set; }

    /// <summary>The reset time at which the logs last forgot their day.</summary>
    public long LogDailyReset { get; set; }

    public Dictionary<ItemType, Dictionary<string, LogItem>> Log { get; set; } = [];
}
