using Newtonsoft.Json;

namespace Quorvane.Progression;

/// <summary>A node of a mastery tree.</summary>
[method: JsonConstructor]
public sealed class MasteryData(
    [JsonProperty("Key")] int index, MasteryStat stat, float baseStat, int grade, int minUnlockLevel, int maxLevel,
    int price, CalcType calcType, MasteryTag tag, List<int>? parentsIndex)
{
    [JsonProperty("Key")] public int Index { get; } = index;
    public MasteryStat Stat { get; } = stat;

    /// <summary>What each level adds.</summary>
    public float BaseStat { get; } = baseStat;

    public int Grade { get; } = grade;

    /// <summary>The total level required of its ancestors; 0 for none.</summary>
    public int MinUnlockLevel { get; } = minUnlockLevel;

    public int MaxLevel { get; } = maxLevel;
    public int Price { get; } = price;
    public CalcType CalcType { get; } = calcType;
    public MasteryTag Tag { get; } = tag;
    public IReadOnlyList<int> ParentsIndex { get; } = parentsIndex ?? [];

    [JsonIgnore] public List<MasteryData> Parents { get; } = [];
    [JsonIgnore] public List<MasteryData> Children { get; } = [];
    [JsonIgnore] public MasteryNodeSaveData? SaveData { get; private set; }

    public void AddParent(MasteryData parent)
    {
        Parents.Add(parent);
        parent.Children.Add(this);
    }

    public void SetSaveData(MasteryNodeSaveData? saveData) => SaveData = saveData;

    public int GetLevel() => SaveData?.Level ?? 0;

    public float GetStat() => GetStat(GetLevel());

    public float GetStat(int level) => BaseStat * level;

    public bool IsMaxLevel() => SaveData?.Level >= MaxLevel;

    public void LevelUp()
    {
        if (SaveData is not null && !IsMaxLevel())
            SaveData.Level++;
    }

    /// <summary>The price of the next level.</summary>
    public int GetPrice() => GetPrice(CalcType, GetLevel() + 1);

    public int GetPrice(CalcType calcType, int level) => calcType switch
    {
        CalcType.Fixed => Price,
        CalcType.Multiplier => level * Price,
        _ => throw new ArgumentOutOfRangeException(nameof(calcType), calcType, null),
    };

    /// <summary>What all levels up to this one cost together.</summary>
    public int GetTotalPrice(int level)
    {
        var total = 0;
        for (var paidLevel = Math.Min(level, MaxLevel); paidLevel > 0; paidLevel--)
            total += GetPrice(CalcType, paidLevel);
        return total;
    }

    /// <summary>Returns the refund, and resets the level if asked to.</summary>
    public int Reset(bool resetLevel)
    {
        if (SaveData is null)
            return 0;
        var refund = GetTotalPrice(SaveData.Level);
        if (resetLevel)
            SaveData.Level = 0;
        return refund;
    }

    /// <summary>Whether the parents unlock this node.</summary>
    public bool CheckAvailable()
    {
        if (Parents.Count == 0)
            return true;
        if (MinUnlockLevel > 0)
            return CalcParentTotalLevel() >= MinUnlockLevel && Parents.Exists(parent => parent.IsMaxLevel());
        return Tag is MasteryTag.Core ? Parents.Exists(parent => parent.IsMaxLevel()) : CheckNormalNode();
    }

    /// <summary>The levels of all ancestors, each counted once.</summary>
    public int CalcParentTotalLevel()
    {
        var seen = new HashSet<int>();
        return SumAncestors(this);

        int SumAncestors(MasteryData node) =>
            node.Parents.Where(parent => seen.Add(parent.Index)).Sum(parent => parent.GetLevel() + SumAncestors(parent));
    }

    /// <summary>The first decisive parent wins: a maxed core node unlocks, an unfinished normal one locks.</summary>
    private bool CheckNormalNode()
    {
        foreach (var parent in Parents)
        {
            if (parent.Tag is MasteryTag.Core && parent.IsMaxLevel())
                return true;
            if (parent.Tag is MasteryTag.Normal && !parent.IsMaxLevel())
                return false;
        }
        return !Parents.Exists(parent => parent.Tag is MasteryTag.Core);
    }
}
