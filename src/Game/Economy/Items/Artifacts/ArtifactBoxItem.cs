using Newtonsoft.Json;

namespace Quorvane.Economy;

/// <summary>A box of artifacts. Opening one adds its bonus points to the gauge that earns extra boxes.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class ArtifactBoxItem : ItemBaseCountable, ItemRewardPreview
{
    [JsonConstructor]
    public ArtifactBoxItem()
    {
    }

    public ArtifactBoxItem(ArtifactBoxTier subType, BigInteger amount) => (SubType, Amount) = (subType, amount);

    [JsonProperty] public ArtifactBoxTier SubType { get; set; }
    [JsonProperty] public BigInteger Amount { get; private set; }
    [JsonProperty] public int Bonus { get; set; }
    [JsonProperty] public List<BoxItemMetaData> ItemList { get; set; } = [];

    public BigInteger PreviewMin { get; set; }
    public BigInteger PreviewMax { get; set; }
    public bool IsExpected { get; set; }
    public BigInteger TotalAmount { get; set; }
    public float DropChance { get; set; } = 1f;

    public string Key => SubType.ToString();
    public ItemType Type => ItemType.ArtifactBox;
    public Tier Tier => SubType.GetTier();

    public string GetKey() => Key;

    public string GetSubType() => Key;

    public string GetName() => Lang.GetStringFromKey("artifactbox_" + Key);

    public string GetDescription() => Lang.GetStringFromKey("artifactbox_desc_" + Key);

    public Sprite? GetImage() => SubType.GetImage();

    public void SetAmount(BigInteger amount) => Amount = amount;

    public ItemBase Clone() => Clone(Amount);

    public ItemBase Clone(BigInteger amount) => new ArtifactBoxItem(SubType, amount)
    {
        TotalAmount = TotalAmount,
        Bonus = Bonus,
        ItemList = ItemList.ConvertAll(row => row.Clone()),
    };

    public void LoadFromSerializationData(ItemSerializationData data) =>
        (SubType, Amount) = ItemSerializationData.Parse<ArtifactBoxTier>(data, nameof(ArtifactBoxItem), "artifact box", "tier", ItemType.ArtifactBox);
}
