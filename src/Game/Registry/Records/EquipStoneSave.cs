using Newtonsoft.Json;

namespace Quorvane.Registry;

/// <summary>The old workshop, from when stones belonged to equipment slots. Only read to migrate to spirit stones.</summary>
public sealed class EquipStoneWorkshopSave
{
    [JsonProperty("lv")] public int Level { get; set; } = 1;
    public BigNumber Exp { get; set; }
    public long Total { get; set; }
    public Dictionary<long, EquipStoneSave> Gems { get; set; } = [];
    public List<GemUniqueDismantleSaveData> Dismantle { get; set; } = [];
}

public sealed class EquipStoneSave
{
    public EquipStoneUniqueStatSave? UniqueStat { get; set; }
    public long Id { get; set; }
    [JsonProperty("lv")] public int Level { get; set; }
    public EquipmentSlotType EquipSlotType { get; set; }
    public Tier Tier { get; set; }
    public bool IsLocked { get; set; }
    public bool Equipped { get; set; }
    [JsonProperty("inven")] public bool IsInventory { get; set; }
    public List<EquipStoneStatSave> Stats { get; set; } = [];

    public SpiritStoneSave ToSpriteStoneSave() => new(Id)
    {
        Level = Level,
        Tier = Tier,
        IsLocked = IsLocked,
        Equipped = Equipped,
        IsInventory = IsInventory,
        SkillAttribute = ToElement(EquipSlotType),
        Stats = Stats.ConvertAll(stat => new SpiritStoneStatSave { Type = stat.Type, Value = stat.Value }),
        UniqueStat = UniqueStat is null ? null : new() { Skill = UniqueStat.Skill, Value = UniqueStat.Value },
    };

    private static SkillAttribute ToElement(EquipmentSlotType slotType) => slotType switch
    {
        EquipmentSlotType.None => SkillAttribute.None,
        EquipmentSlotType.Weapon => SkillAttribute.Fire,
        EquipmentSlotType.Armor => SkillAttribute.Ice,
        EquipmentSlotType.Helmet => SkillAttribute.Lightning,
        EquipmentSlotType.Gloves => SkillAttribute.Wind,
        EquipmentSlotType.Ring => SkillAttribute.Light,
        EquipmentSlotType.Amulet => SkillAttribute.Dark,
        _ => throw new ArgumentOutOfRangeException(nameof(slotType), slotType, null),
    };
}

public sealed class EquipStoneStatSave
{
    public StatType Type { get; set; }
    public int Value { get; set; }
}

public sealed class EquipStoneUniqueStatSave
{
    public SkillName Skill { get; set; }
    public int Value { get; set; }
}
