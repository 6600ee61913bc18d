using Newtonsoft.Json;

namespace Quorvane.Backend;

/// <summary>One entry of the event schedule: an event, its shop or its package.</summary>
public sealed class EventType
{
    private const string ShopSuffix = "_shop";
    private const string PackageSuffix = "_package";

    public string? Name { get; set; }
    public bool On { get; set; }
    public long Start { get; set; }
    public long End { get; set; }
    public int Ver { get; set; }

    [JsonIgnore]
    public bool IsShop => Name?.EndsWith(ShopSuffix, StringComparison.Ordinal) ?? false;

    [JsonIgnore]
    public bool IsPackage => Name?.EndsWith(PackageSuffix, StringComparison.Ordinal) ?? false;

    /// <summary>The name of the event that the shop or package belongs to.</summary>
    [JsonIgnore]
    public string EventName => this switch
    {
        { IsShop: true } => Name![..^ShopSuffix.Length],
        { IsPackage: true } => Name![..^PackageSuffix.Length],
        _ => Name ?? "",
    };
}

public sealed class EventPartType
{
    public string? Name { get; set; }
    public bool On { get; set; }
    public int Start { get; set; }
}
