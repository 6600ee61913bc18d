using System.Globalization;
using Newtonsoft.Json;

namespace Quorvane.Economy;

/// <summary>An account ability. It isn't countable: its amount is its value in thousandths.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class ItemAbility : ItemBase
{
    private const float AmountPerUnit = 1000f;

    [JsonConstructor]
    public ItemAbility()
    {
    }

    public ItemAbility(AbilityType subType, float stat) => (SubType, Stat) = (subType, stat);

    [JsonProperty] public AbilityType SubType { get; private set; }

    /// <summary>The value; a fraction if displayed as a percentage.</summary>
    [JsonProperty] public float Stat { get; private set; }

    public BigInteger TotalAmount { get; set; }
    public float DropChance { get; set; }

    public string Key => SubType.ToString();
    public ItemType Type => ItemType.Ability;
    public Tier Tier => Tier.C;
    public BigInteger Amount => (BigInteger)MathF.Round(Stat * AmountPerUnit);

    public string GetKey() => Key;

    public string GetSubType() => Key;

    public string GetName() => SubType.GetAbilityName();

    public string GetDescription()
    {
        var value = SubType.IsPercentValue() ? Stat * 100f : Stat;
        return Lang.GetStringFromKey("AbilityType_desc_" + Key, value.ToString("0.#", CultureInfo.InvariantCulture));
    }

    public Sprite? GetImage() => SubType.GetImage();

    public void Add(float stat) => Stat += stat;

    public ItemBase Clone() => new ItemAbility(SubType, Stat);

    public ItemBase Clone(BigInteger amount) => new ItemAbility(SubType, (float)amount / AmountPerUnit);

    public void LoadFromSerializationData(ItemSerializationData data) =>
        (SubType, Stat) = (data.ReadSubType<AbilityType>(), ParseUtil.ParseFloat(data.Amount));
}
