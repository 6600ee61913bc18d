using Newtonsoft.Json;

namespace Quorvane.Economy;

public sealed class RelicStat
{
    public StatType StatType { get; set; }
    public float StatBase { get; set; }
    public float StatInc { get; set; }
}

/// <summary>A relic: there is one of each kind, and it has no grade.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class RelicItem : ItemBase
{
    [JsonProperty("Key")] public RelicKey SubType { get; set; } = RelicKey.None;
    [JsonProperty] public SkillName UniqueSkill { get; set; } = SkillName.None;
    [JsonProperty] public int BaseExp { get; set; }
    [JsonProperty] public int ExpInc { get; set; }

    /// <summary>Levels per tier.</summary>
    [JsonProperty] public int MaxLevel { get; set; }

    [JsonProperty] public int MaxTier { get; set; }
    [JsonProperty] public RelicUnlockType UnlockType { get; set; } = RelicUnlockType.None;
    [JsonProperty] public int UnlockParam { get; set; }
    [JsonProperty] public RelicStat[] OwnedStats { get; set; } = [];

    public RelicItemSaveData? SaveData { get; set; }
    public BigInteger TotalAmount { get; set; } = 1;
    public float DropChance { get; set; }

    public string Key => SubType.ToString();
    public ItemType Type => ItemType.Relic;
    public Tier Tier => Tier.None;
    public BigInteger Amount => 1;

    public string GetKey() => Key;

    public string GetSubType() => Key;

    public string GetName() => Lang.TryGetStringFromKey("relic_" + Key, out var name) ? name : Key;

    public string GetDescription() => Lang.TryGetStringFromKey("relic_desc_" + Key, out var text) ? text : "";

    public Sprite? GetImage() => ImageUtil.GetSpriteFromAtlas(AtlasType.main, "Relic_" + Key);

    public ItemBase Clone() => Clone(withSaveData: true);

    public ItemBase Clone(BigInteger amount) => Clone(withSaveData: true);

    public RelicItem Clone(bool withSaveData)
    {
        var copy = (RelicItem)MemberwiseClone();
        copy.SaveData = withSaveData && SaveData is not null ? new RelicItemSaveData(SaveData) : null;
        return copy;
    }

    public void LoadFromSerializationData(ItemSerializationData data)
    {
        ArgumentNullException.ThrowIfNull(data);
        if (data.ItemType is not ItemType.Relic)
            throw new ArgumentException($"Invalid item type for {nameof(RelicItem)}: {data.ItemType}", nameof(data));
        if (!Enum.TryParse<RelicKey>(data.SubType, ignoreCase: true, out var key) || key is RelicKey.None || !Enum.IsDefined(key))
            throw new ArgumentException($"Invalid relic key: {data.SubType}", nameof(data));
        SubType = key;
    }

    public void Dispose() => SaveData = null;
}
