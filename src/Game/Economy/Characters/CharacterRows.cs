using Newtonsoft.Json;

namespace Quorvane.Economy;

public sealed class CharacterDataTable
{
    public CharacterKey Key { get; set; }
    public int Price { get; set; }
    public SkillName UltimateSkill { get; set; }
    public int Attack { get; set; }
    public int Hp { get; set; }
    public int Defence { get; set; }
    public int Penetration { get; set; }
    public int AttackSpeed { get; set; }
    public int AttackRange { get; set; }
    public List<CharacterOwnedStat> OwnedStats { get; set; } = [];
}

/// <summary>A stat that a character grants from a given level on.</summary>
public sealed class CharacterOwnedStat
{
    [JsonProperty("statType")] public StatType StatType { get; set; }
    [JsonProperty("value")] public float Value { get; set; }
    [JsonProperty("level")] public int Level { get; set; }
}
