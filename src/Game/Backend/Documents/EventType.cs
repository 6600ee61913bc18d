using Newtonsoft.Json;

namespace Quorvane.Backend;

/// <summary>One entry of the event schedule: an event, its shop or its package.</summary>
public sealed class EventType
{
    private const string ShopSuffix = "_shop";
    private const string PackageSuffix = "_package";

    public string? name { get; set; }
    public bool on { get; set; }
    public long start { get; set; }
    public long end { get; set; }
    public int ver { get; set; }

    [JsonIgnore]
    public bool IsShop => name?.EndsWith(ShopSuffix, StringComparison.Ordinal) ?? false;

    [JsonIgnore]
    public bool IsPackage => name?.EndsWith(PackageSuffix, StringComparison.Ordinal) ?? false;

    /// <summary>The name of the event that the shop or package belongs to.</summary>
    [JsonIgnore]
    public string EventName => this switch
    {
        { IsShop: true } => name![..^ShopSuffix.Length],
        { IsPackage: true } => name![..^PackageSuffix.Length],
        _ => name ?? "",
    };
}

public sealed class EventPartType
{
    public string? name { get; set; }
    public bool on { get; set; }
    public int start { get; set; }
}
