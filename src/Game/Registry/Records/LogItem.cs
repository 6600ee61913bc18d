using Newtonsoft.Json;

namespace Quorvane.Registry;

/// <summary>Amounts of one item gained and used, today and ever.</summary>
public sealed class LogItem : ICachesJson
{
    /// <summary>Reset by the methods below, through which every change goes.</summary>
    [JsonIgnore] public string? CachedJson { get; set; }

    /// <summary>Null until the first change after the daily reset.</summary>
    public LogItemData? day { get; set; }

    public LogItemData all { get; set; } = new();

    public void Get(BigInteger amount, ItemTrace source)
    {
        CachedJson = null;
        (day ??= new()).Get(amount, source);
        all.Get(amount, source);
    }

    public void Use(BigInteger amount, ItemTrace source)
    {
        CachedJson = null;
        (day ??= new()).Use(amount, source);
        all.Use(amount, source);
    }

    public void DailyReset() => (day, CachedJson) = (null, null);
}

/// <summary>Amounts gained and used, total and by source.</summary>
public sealed class LogItemData
{
    public BigInteger get { get; set; }
    public BigInteger use { get; set; }
    public Dictionary<ItemTrace, BigInteger> logget { get; set; } = [];
    public Dictionary<ItemTrace, BigInteger> loguse { get; set; } = [];

    /// <summary>Total gained, without refunds.</summary>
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
