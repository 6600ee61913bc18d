using Newtonsoft.Json;

namespace Quorvane.Registry;

/// <summary>The workshop and every spirit stone made in it.</summary>
public sealed class SpiritStoneWorkshopSave
{
    [JsonProperty("lv")] public int Level { get; set; } = 1;
    public BigNumber Exp { get; set; }

    /// <summary>Stones made so far; new ids follow from it.</summary>
    public long Total { get; set; }

    public Dictionary<long, SpiritStoneSave> Stones { get; set; } = [];
    public List<GemUniqueDismantleSaveData> Dismantle { get; set; } = [];
}

public sealed class SpiritStoneSave
{
    [JsonConstructor]
    public SpiritStoneSave()
    {
    }

    public SpiritStoneSave(long id) => Id = id;

    /// <summary>A stone that another player has equipped.</summary>
    public SpiritStoneSave(SpiritStoneSaveSimple simple)
    {
        (Level, SkillAttribute, Tier, Equipped) = (simple.Level, simple.SkillAttribute, simple.Tier, true);
        Stats = simple.Stats.ConvertAll(stat => new SpiritStoneStatSave(stat));
        UniqueStat = simple.UniqueStat is null ? null : new(simple.UniqueStat);
    }

    public SpiritStoneUniqueStatSave? UniqueStat { get; set; }
    public long Id { get; set; }
    [JsonProperty("lv")] public int Level { get; set; }
    public SkillAttribute SkillAttribute { get; set; }
    public Tier Tier { get; set; }
    public bool IsLocked { get; set; }
    public bool Equipped { get; set; }

    /// <summary>Whether the player has kept the stone; false while undecided.</summary>
    [JsonProperty("inven")] public bool IsInventory { get; set; }

    public List<SpiritStoneStatSave> Stats { get; set; } = [];

    public SpiritStoneSaveSimple ToSimpleData() => new()
    {
        Level = Level,
        SkillAttribute = SkillAttribute,
        Tier = Tier,
        Stats = Stats.ConvertAll(stat => new SpiritStoneStatSave(stat)),
        UniqueStat = UniqueStat is null ? null : new(UniqueStat),
    };
}

/// <summary>A stone as other players see it.</summary>
public sealed class SpiritStoneSaveSimple
{
    public SpiritStoneUniqueStatSave? UniqueStat { get; set; }
    [JsonProperty("lv")] public int Level { get; set; }
    public SkillAttribute SkillAttribute { get; set; }
    public Tier Tier { get; set; }
    public List<SpiritStoneStatSave> Stats { get; set; } = [];
}

/// <summary>A stone's stat, in hundredths.</summary>
public sealed class SpiritStoneStatSave
{
    [JsonConstructor]
    public SpiritStoneStatSave()
    {
    }

    public SpiritStoneStatSave(SpiritStoneStatSave other) => (Type, Value) = (other.Type, other.Value);

    public StatType Type { get; set; }
    public int Value { get; set; }

    public float GetStat() => MathF.Round(Value * 0.01f, 2);
}

/// <summary>A stone's skill bonus, in hundredths.</summary>
public sealed class SpiritStoneUniqueStatSave
{
    [JsonConstructor]
    public SpiritStoneUniqueStatSave()
    {
    }

    public SpiritStoneUniqueStatSave(SpiritStoneUniqueStatSave other) => (Skill, Value) = (other.Skill, other.Value);

    public SkillName Skill { get; set; }
    public int Value { get; set; }

    /// <summary>Only the tier counts, not the level.</summary>
    public float GetStat(int level, Tier tier) => MathF.Round((int)tier * 0.2f * Value * 0.01f, 2);
}

/// <summary>Dismantled stones, by skill. Nothing adds to it any more; old saves keep theirs.</summary>
public sealed class GemUniqueDismantleSaveData
{
    public SkillName SkillName { get; set; }
    public int Amount { get; set; }
}
