using System.Globalization;
using Newtonsoft.Json;

namespace Quorvane.Economy;

/// <summary>An item as definition tables write it.</summary>
public sealed class ItemSerializationData
{
    [JsonProperty("item_type")] public ItemType ItemType;
    [JsonProperty("sub_type")] public string SubType = "";
    [JsonProperty("amount")] public string Amount = "";

    /// <summary>The sub-type, which must be a member's exact name or a number.</summary>
    internal T ReadSubType<T>() where T : struct, Enum => Enum.Parse<T>(SubType);

    internal BigInteger ReadAmount() => BigInteger.Parse(Amount, NumberStyles.Integer, CultureInfo.InvariantCulture);
}
