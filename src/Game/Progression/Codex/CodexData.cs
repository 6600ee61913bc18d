using Newtonsoft.Json;

namespace Quorvane.Progression;

/// <summary>A codex collection and the stat that its levels give.</summary>
public sealed class CodexData
{
    [JsonProperty("Key")] public string CollectionId { get; set; } = "";
    public CollectionType CollectionType { get; set; }
    public int MaxLevel { get; set; }
    public int SortOrder { get; set; }
    public StatType RewardStatType { get; set; }
    public float RewardStatValue { get; set; }
    public List<CodexComponent> Components { get; set; } = [];
}

/// <summary>An entry to collect.</summary>
public sealed class CodexComponent
{
    [JsonProperty("key")] public string Key { get; set; } = "";
    [JsonProperty("tier")] public Tier Tier { get; set; }

    /// <summary>The key of the gathered points in a save.</summary>
    [JsonIgnore] public string PointKey => field ??= $"{Key}:{(int)Tier}";
}
