using Newtonsoft.Json;

namespace Quorvane.Social;

public enum PortraitUnlockType
{
    /// <summary>Only rewards unlock it.</summary>
    Locked = 0,

    None = 1,

    /// <summary>Unlocked by meeting the monster.</summary>
    MonsterCodex = 2,

    /// <summary>Granted for reaching a tier in the arena.</summary>
    PvpTier = 3,
}

/// <summary>A part of a portrait.</summary>
public sealed class PortraitMetaData
{
    /// <summary>Unique within its layer; 0 is the default part.</summary>
    public int PKey { get; set; }
    public PortraitType Type { get; set; }
    public int Order { get; set; }
    public PortraitUnlockType UnlockType { get; set; }
    public string UnlockParam { get; set; } = "";
    public string NameKey { get; set; } = "";
    public string ImageKey { get; set; } = "";

    /// <summary>The arena tier that grants it; Unrank if none does.</summary>
    [JsonIgnore]
    public PvpTier RewardTier =>
        UnlockType is PortraitUnlockType.PvpTier && Enum.TryParse<PvpTier>(UnlockParam, out var tier) && tier.ToString() == UnlockParam
            ? tier
            : PvpTier.Unrank;
}

/// <summary>A part of a portrait as a reward.</summary>
public sealed class PortraitItem : ItemBase
{
    private const char Separator = '_';

    public PortraitItem()
    {
    }

    public PortraitItem(PortraitMetaData meta) => (Meta, PortraitType, PKey) = (meta, meta.Type, meta.PKey);

    public PortraitMetaData? Meta { get; private set; }
    public PortraitType PortraitType { get; private set; } = PortraitType.None;
    public int PKey { get; private set; }
    public BigInteger TotalAmount { get; set; }
    public float DropChance { get; set; }

    public string Key => $"{PortraitType}{Separator}{PKey}";
    public ItemType Type => ItemType.Portrait;
    public Tier Tier => Tier.None;
    public BigInteger Amount => 1;

    public string GetKey() => Key;

    public string GetSubType() => Key;

    public string GetName() => Meta is null ? "" : Lang.GetStringFromKey(Meta.NameKey);

    public string GetDescription() => GetName();

    public Sprite? GetImage() => Meta is null ? null : ImageUtil.GetSpriteFromAtlas(AtlasType.main, Meta.ImageKey);

    public ItemBase Clone() => (PortraitItem)MemberwiseClone();

    public ItemBase Clone(BigInteger amount) => Clone();

    public void LoadFromSerializationData(ItemSerializationData data) => (PortraitType, PKey) = ParseSubType(data.SubType);

    /// <summary>Parses a layer and a key; the layer is None if invalid.</summary>
    public static (PortraitType Type, int Key) ParseSubType(string text)
    {
        var separatorIndex = text.LastIndexOf(Separator);
        return separatorIndex > 0 && Enum.TryParse<PortraitType>(text[..separatorIndex], out var type) && Enum.IsDefined(type) && type is not PortraitType.None
            && int.TryParse(text[(separatorIndex + 1)..], out var key) && key is >= 0 and <= PortraitCode.MaxPKey
                ? (type, key)
                : (PortraitType.None, 0);
    }
}
