using Newtonsoft.Json;

namespace Quorvane.Registry;

/// <summary>How much of one item was got and used, today and ever.</summary>
public sealed class LogItem : IKeepsText
{
    /// <summary>Everything that changes does so here.</summary>
    [JsonIgnore] public string? Written { get; set; }

    /// <summary>Null until something happens after the last daily reset.</summary>
    public LogItemData? day { get; set; }

    public LogItemData all { get; set; } = new();

    public void Get(BigInteger amount, ItemTrace source)
    {
        Written = null;
        (day ??= new()).Get(amount, source);
        all.Get(amount, source);
    }

    public void Use(BigInteger amount, ItemTrace source)
    {
        Written = null;
        (day ??= new()).Use(amount, source);
        all.Use(amount, source);
    }

    public void DailyReset() => (day, Written) = (null, null);
}

/// <summary>Amounts got and used, in total and by source.</summary>
public sealed class LogItemData
{
    public BigInteger get { get; set; }
    public BigInteger use { get; set; }
    public Dictionary<ItemTrace, BigInteger> logget { get; set; } = [];
    public Dictionary<ItemTrace, BigInteger> loguse { get; set; } = [];

    /// <summary>What was got without what only came back.</summary>
    [JsonProperty]
    public BigInteger RealGet => logget
        .Where(entry => !entry.Key.IsReturnTrace())
        .Aggregate(BigInteger.Zero, (sum, entry) => sum + entry.Value);

    public void Get(BigInteger amount, ItemTrace source)
    {
        get += amount;
        logget[source] = logget.GetValueOrDefault(source) + amount;
    }

    public void Use(BigInteger amount, ItemTrace source)
    {
        use += amount;
        loguse[source] = loguse.GetValueOrDefault(source) + amount;
    }
}
