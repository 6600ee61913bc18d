using Newtonsoft.Json;

namespace Quorvane.Progression;

/// <summary>A collection of the codex and the stat that completing it gives.</summary>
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

    /// <summary>Under which a save counts what was gathered.</summary>
    [JsonIgnore] public string PointKey => field ??= $"{Key}:{(int)Tier}";
}
