using System.Globalization;
using Newtonsoft.Json;

namespace Quorvane.Economy;

/// <summary>A kind of rune. While a save record is bound, the spare copies are counted there.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class RuneItem : ItemBaseCountable
{
    private BigInteger _ownAmount;
    private int _maxLevel;

    [JsonProperty("Key")] public RuneKey SubType { get; set; }
    [JsonProperty] public Tier Tier { get; set; }
    [JsonProperty] public RuneType RuneType { get; set; }

    /// <summary>A skill that the hero gains while he wears the rune.</summary>
    [JsonProperty] public SkillName UniqueSkill { get; set; }

    [JsonProperty]
    public int MaxLevel
    {
        get => _maxLevel < 1 ? RuneBalance.MaxLevel : _maxLevel;
        set => _maxLevel = value;
    }

    [JsonProperty] public RuneEquipStat[] EquipStats { get; set; } = [];
    [JsonProperty] public RuneStat[] OwnedStats { get; set; } = [];

    public RuneItemSaveData? SaveData { get; set; }
    public BigInteger TotalAmount { get; set; }
    public float DropChance { get; set; }

    public BigInteger Amount
    {
        get => SaveData?.Amount ?? _ownAmount;
        set
        {
            if (SaveData is null)
                _ownAmount = value;
            else
                SaveData.Amount = value;
        }
    }

    public ItemType Type => ItemType.Rune;
    public string Key => SubType.ToString();
    public int Level => SaveData?.Level ?? 0;
    public bool IsOwned => Level > 0;
    public bool IsMaxLevel => SaveData is not null && Level >= MaxLevel;
    public RuneSlot Slot => (RuneSlot)(SaveData?.EquippedSlot ?? 0);
    public bool IsEquipped => Slot is not RuneSlot.None;

    public string GetKey() => Key;

    public string GetSubType() => Key;

    public string GetName() => Lang.TryGetStringFromKey("rune_" + Key, out var name) ? name : Key;

    public string GetDescription()
    {
        var lines = EquipStats.Select(stat => FormatStat(stat, Level));
        return string.Join('\n', UniqueSkill is SkillName.None ? lines : lines.Append(GetSkillDisplayName(UniqueSkill)));
    }

    public Sprite? GetImage() => ImageUtil.GetSpriteFromAtlas(AtlasType.main, "Rune_" + Key);

    public void SetAmount(BigInteger amount) => Amount = amount;

    public ItemBase Clone() => Clone(withSaveData: true);

    public ItemBase Clone(BigInteger amount)
    {
        var copy = Clone(withSaveData: true);
        copy.Amount = amount;
        return copy;
    }

    /// <summary>An independent copy: changes don't affect this rune or its record.</summary>
    public RuneItem Clone(bool withSaveData)
    {
        var copy = (RuneItem)MemberwiseClone();
        copy.SaveData = withSaveData ? new RuneItemSaveData(SaveData) : null;
        copy.Amount = Amount;
        return copy;
    }

    public void LoadFromSerializationData(ItemSerializationData data) =>
        (SubType, Amount) = ItemSerializationData.Parse<RuneKey>(data, nameof(RuneItem), "rune", "type", ItemType.Rune);

    public void Dispose() => SaveData = null;

    /// <summary>The stat, its value at that level and the skill it applies to.</summary>
    public static string FormatStat(RuneStat stat, int level)
    {
        var skill = stat is RuneEquipStat { SkillName: not SkillName.None } equipStat ? $"[{GetSkillDisplayName(equipStat.SkillName)}] " : "";
        return $"{skill}{stat.StatType.GetStatName()} {FormatValue(stat, level)}";
    }

    public static string FormatValue(RuneStat stat, int level)
    {
        var value = stat.GetStat(level) * (stat.StatType.IsPercentageExposeStat() ? 100 : 1);
        return string.Create(CultureInfo.InvariantCulture, $"+{value:0.###}{stat.StatType.GetFormat()}");
    }

    public static string GetSkillDisplayName(SkillName skill) =>
        Lang.TryGetStringFromKey($"skill_{skill}", out var name) ? name : skill.ToString();
}
