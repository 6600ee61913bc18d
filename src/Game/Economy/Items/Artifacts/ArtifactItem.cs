using Newtonsoft.Json;

namespace Quorvane.Economy;

/// <summary>An artifact, or fragments of one. While a save record is bound, the amount lives there.</summary>
[JsonConverter(typeof(ArtifactJsonConverter))]
public sealed class ArtifactItem : ItemBaseCountable
{
    private BigInteger _ownAmount;

    public ArtifactType SubType { get; set; }
    public Tier Tier { get; set; }
    public bool IsFragment { get; set; }

    /// <summary>How many fragments make one artifact.</summary>
    public int CompletedCount { get; set; }

    /// <summary>The base price that higher grades scale from.</summary>
    public int DefaultPrice { get; set; }

    public int MaxGrade { get; set; }
    public ArtifactCollectionSet CollectionKey { get; set; }
    public ArtifactStatMetaData MainStat { get; set; } = new();
    public ArtifactStatMetaData PassiveStat { get; set; } = new();
    public ArtifactSaveData? SaveData { get; set; }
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

    public ItemType Type => IsFragment ? ItemType.ArtifactFragment : ItemType.Artifact;
    public string Key => IsFragment ? $"Fragment_{SubType}" : SubType.ToString();
    public bool IsActive => SaveData is { IsActive: true };

    public string GetKey() => Key;

    public string GetSubType() => SubType.ToString();

    public string GetName()
    {
        var name = Lang.GetStringFromKey($"artifact_{SubType}");
        return IsFragment ? Lang.GetStringFromKey("artifact_fragment", name) : name;
    }

    public string GetDescription() => Lang.GetStringFromKey($"artifact_desc_{SubType}");

    public Sprite? GetImage() => ImageUtil.GetSpriteFromAtlas(AtlasType.artifact, $"atlas_main_icon_{SubType}");

    public void SetAmount(BigInteger amount) => Amount = amount;

    public ItemBase Clone() => Clone(withSaveData: true);

    public ItemBase Clone(BigInteger amount)
    {
        var copy = Clone(withSaveData: true);
        copy.Amount = amount;
        return copy;
    }

    /// <summary>An independent copy: changes don't affect this artifact or its record.</summary>
    public ArtifactItem Clone(bool withSaveData)
    {
        var copy = new ArtifactItem
        {
            SaveData = withSaveData ? SaveData?.Clone() : null,
            SubType = SubType,
            CompletedCount = CompletedCount,
            DefaultPrice = DefaultPrice,
            MaxGrade = MaxGrade,
            CollectionKey = CollectionKey,
            IsFragment = IsFragment,
            Tier = Tier,
            Amount = Amount,
        };
        copy.SetStats(MainStat.Clone(), PassiveStat.Clone());
        (copy.PassiveStat as ArtifactStatQuestMetaData)?.SetSaveData(copy.SaveData?.questData);
        return copy;
    }

    public void SetStats(ArtifactStatMetaData mainStat, ArtifactStatMetaData passiveStat)
    {
        (MainStat, PassiveStat) = (mainStat, passiveStat);
        mainStat.Owner = passiveStat.Owner = this;
    }

    public void LoadFromSerializationData(ItemSerializationData data)
    {
        (SubType, Amount) = ItemSerializationData.Parse<ArtifactType>(data, nameof(ArtifactItem), "artifact", "type",
            ItemType.Artifact, ItemType.ArtifactFragment);
        IsFragment = data.ItemType is ItemType.ArtifactFragment;
    }

    public void Dispose() => SaveData = null;
}
