using Newtonsoft.Json;

namespace Quorvane.Registry;

public sealed class CodexSaveData
{
    /// <summary>The record's layout version; the codex manager upgrades it.</summary>
    public int SchemaVersion { get; set; }

    /// <summary>By collection.</summary>
    public Dictionary<string, CodexProgress> Progress { get; set; } = [];

    /// <summary>Monsters whose reward is claimed.</summary>
    public List<string> MonsterRewardClaimed { get; set; } = [];
}

public sealed class CodexProgress
{
    /// <summary>By entry.</summary>
    public Dictionary<string, long> Points { get; set; } = [];

    public int Level { get; set; }
}

/// <summary>The nodes of every mastery tree, in the order of its table.</summary>
public sealed class MasterySaveData
{
    public List<MasteryNodeSaveData>? Weapon { get; set; }
    public List<MasteryNodeSaveData>? Element { get; set; }
    public List<MasteryNodeSaveData>? Fire { get; set; }
    public List<MasteryNodeSaveData>? Ice { get; set; }
    public List<MasteryNodeSaveData>? Lightning { get; set; }
    public List<MasteryNodeSaveData>? Wind { get; set; }
    public List<MasteryNodeSaveData>? Light { get; set; }
    public List<MasteryNodeSaveData>? Dark { get; set; }

    /// <summary>One list per tree, in the same order as in the mastery manager.</summary>
    [JsonIgnore]
    public IReadOnlyList<List<MasteryNodeSaveData>?> Trees => [Weapon, Element, Fire, Ice, Lightning, Wind, Light, Dark];

    public void Initialize()
    {
        Weapon ??= [];
        Element ??= [];
        Fire ??= [];
        Ice ??= [];
        Lightning ??= [];
        Wind ??= [];
        Light ??= [];
        Dark ??= [];
    }
}

public sealed class MasteryNodeSaveData
{
    public int Level { get; set; }
}

public sealed class StatueSaveData
{
    public StatueSave?[]? Statues { get; set; }

    /// <summary>Statues created so far.</summary>
    public int RollCount { get; set; }
}

public sealed class StatueSave
{
    [JsonProperty("lv")] public int Level { get; set; }

    /// <summary>Copies held towards the next level.</summary>
    [JsonProperty("exp")] public BigInteger Exp { get; set; }

    public BigInteger Total { get; set; }
}

/// <summary>The gold upgrades.</summary>
public sealed class UpgradeSaveData
{
    [JsonProperty("tier")] public UpgradeTierInfo? TierInfo { get; set; }

    /// <summary>A level per stat.</summary>
    [JsonProperty("lv")] public List<int>? Levels { get; set; }

    public void Initialize()
    {
        Levels ??= [];
        TierInfo ??= new();
    }

    public int GetTotalStatLevel() => Levels?.Sum() ?? 0;

    public int GetStatLevel(int index) => Levels.At(index);

    public void SetStatLevel(int index, int level) => (Levels ??= []).SetAt(index, level);
}
