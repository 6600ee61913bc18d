using System.Globalization;
using Newtonsoft.Json;

namespace Quorvane.Economy;

/// <summary>An item's form in definition tables.</summary>
public sealed class ItemSerializationData
{
    [JsonProperty("item_type")] public ItemType ItemType;
    [JsonProperty("sub_type")] public string SubType = "";
    [JsonProperty("amount")] public string Amount = "";

    /// <summary>The sub-type, which must be a member's exact name or a number.</summary>
    internal T ReadSubType<T>() where T : struct, Enum => Enum.Parse<T>(SubType);

    internal BigInteger ReadAmount() => BigInteger.Parse(Amount, NumberStyles.Integer, CultureInfo.InvariantCulture);

    /// <summary>Reads the sub-type, in any letter case, and the amount. Also checks the item type; errors name the invalid value.</summary>
    internal static (T SubType, BigInteger Amount) Parse<T>(ItemSerializationData data, string className, string itemName, string subTypeName,
        params ReadOnlySpan<ItemType> types)
        where T : struct, Enum
    {
        ArgumentNullException.ThrowIfNull(data);
        if (!types.Contains(data.ItemType))
            throw new ArgumentException($"Invalid item type for {className}: {data.ItemType}", nameof(data));
        if (!Enum.TryParse<T>(data.SubType, ignoreCase: true, out var subType) || !Enum.IsDefined(subType))
            throw new ArgumentException($"Invalid {itemName} {subTypeName}: {data.SubType}", nameof(data));
        if (!BigInteger.TryParse(data.Amount, NumberStyles.Integer, CultureInfo.InvariantCulture, out var amount))
            throw new ArgumentException($"Invalid {itemName} amount: {data.Amount}", nameof(data));
        return (subType, amount);
    }
}
