namespace Quorvane.Economy;

/// <summary>Unlocks a part of the game.</summary>
public sealed class ItemContentOpen : ItemBase
{
    public ViewLocale SubType { get; set; }
    public BigInteger TotalAmount { get; set; }
    public float DropChance { get; set; }

    public string Key => GetName();
    public ItemType Type => ItemType.Content;
    public Tier Tier => Tier.B;
    public BigInteger Amount => BigInteger.One;

    public string GetKey() => Key;

    public string GetSubType() => SubType.ToString();

    public string GetName() => SubType.GetName();

    public string GetDescription() => SubType.GetDescription();

    public Sprite? GetImage() => SubType.GetImage();

    public ItemBase Clone() => new ItemContentOpen { SubType = SubType };

    public ItemBase Clone(BigInteger amount) => Clone();

    public void LoadFromSerializationData(ItemSerializationData data) => SubType = data.ReadSubType<ViewLocale>();
}
