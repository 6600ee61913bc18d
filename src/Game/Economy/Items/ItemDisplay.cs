namespace Quorvane.Economy;

/// <summary>A display-only entry in a reward list.</summary>
public sealed class ItemDisplay : ItemBase
{
    public ItemDisplay()
    {
    }

    public ItemDisplay(ItemDisplayType type, BigInteger amount) => (SubType, Amount) = (type, amount);

    public ItemDisplayType SubType { get; set; }
    public BigInteger Amount { get; }
    public BigInteger TotalAmount { get; set; }
    public float DropChance { get; set; }

    public string Key => SubType.ToString();
    public ItemType Type => ItemType.Display;
    public Tier Tier => SubType.GetTier();

    /// <summary>Entries are grouped by name.</summary>
    public string GetKey() => GetName();

    public string GetSubType() => Key;

    public string GetName() => SubType.GetName();

    public string GetDescription() => SubType.GetDescription();

    public Sprite? GetImage() => SubType.GetImage();

    public ItemBase Clone() => Clone(Amount);

    public ItemBase Clone(BigInteger amount) => new ItemDisplay(SubType, amount);

    public void LoadFromSerializationData(ItemSerializationData data) => SubType = data.ReadSubType<ItemDisplayType>();
}
