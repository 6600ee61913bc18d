using Newtonsoft.Json;

namespace Quorvane.Backend;

/// <summary>Everything a player's stats are computed from: the player's own, or a stored opponent's.</summary>
public sealed class UserStatSourceData
{
    public const int CurrentSchemaVersion = 1;

    public string? uid { get; set; }
    public int SchemaVersion { get; set; } = CurrentSchemaVersion;
    public MasterySaveData? Mastery { get; set; }
    public UpgradeSaveData? Upgrade { get; set; }
    public CharacterSaveData? Characters { get; set; }
    public ArtifactData? Artifact { get; set; }
    public StatueSaveData? Statue { get; set; }
    public CodexSaveData? Codex { get; set; }
    public RuneSaveData? Rune { get; set; }
    public RelicSaveData? Relic { get; set; }
    public List<EquipmentSave> EquippedEquipments { get; set; } = [];
    public List<SpiritStoneSave> EquippedSpiritStones { get; set; } = [];

    [JsonIgnore]
    public bool IsSupportedSchema => SchemaVersion <= CurrentSchemaVersion;

    public UserStatSourceData Clone() =>
        DataConvertManager.JsonToObject<UserStatSourceData>(DataConvertManager.ObjectToString(this))!;

    /// <summary>What other players may see of it.</summary>
    public UserSimpleStatData ToSimpleData()
    {
        var (equipments, stones) =
            (new EquipmentSaveSimple[EquipmentSlotTypeHelper.ValidLength], new SpiritStoneSaveSimple[SkillAttributeExtensions.ElementCount]);
        foreach (var equipment in EquippedEquipments)
            equipments[(int)equipment.Key.GetSlotType()] = equipment.ToSimpleData();
        foreach (var stone in EquippedSpiritStones)
            stones[(int)stone.SkillAttribute] = stone.ToSimpleData();
        var runes = Rune?.runeList.Where(static rune => rune.EquippedSlot != 0).Select(static rune => rune.ToSimpleData()) ?? [];
        return new UserSimpleStatData { Equipments = equipments, SpiritStones = stones, Runes = [.. runes] };
    }

    /// <summary>Creates missing lists and drops empty entries, so that stats can be computed from any stored snapshot.</summary>
    public void Normalize()
    {
        Upgrade?.Initialize();
        RemoveEmpty(Characters?.CharacterData);
        RemoveEmpty(Codex?.Progress);
        RemoveEmpty(Artifact?.artifactList);
        RemoveEmpty(Artifact?.collectionList);
        RemoveEmpty(Rune?.runeList);
        RemoveEmpty(Relic?.relicList);
        EquippedEquipments ??= [];
        RemoveEmpty(EquippedEquipments);
        EquippedSpiritStones ??= [];
        RemoveEmpty(EquippedSpiritStones);
        foreach (var stone in EquippedSpiritStones)
        {
            stone.Stats ??= [];
            RemoveEmpty(stone.Stats);
        }
    }

    private static void RemoveEmpty<T>(List<T>? list) => list?.RemoveAll(static item => item is null);

    private static void RemoveEmpty<TKey, TValue>(Dictionary<TKey, TValue>? map) where TKey : notnull
    {
        foreach (var (key, value) in map ?? [])
        {
            if (value is null)
                map!.Remove(key);
        }
    }
}
