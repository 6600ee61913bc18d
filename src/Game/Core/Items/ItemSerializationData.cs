using System.Globalization;
using Newtonsoft.Json;

namespace Quorvane.Core;

/// <summary>An item as definition tables write it.</summary>
public sealed class ItemSerializationData
{
    [JsonProperty("item_type")] public ItemType itemType;
    [JsonProperty("sub_type")] public string subType = "";
    [JsonProperty("amount")] public string amount = "";

    /// <summary>The sub-type, which must be a member's exact name or a number.</summary>
    internal T ReadSubType<T>() where T : struct, Enum => Enum.Parse<T>(subType);

    internal BigInteger ReadAmount() => BigInteger.Parse(amount, NumberStyles.Integer, CultureInfo.InvariantCulture);
}
