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

    /// <summary>The same for rows that others write: the name may have any case, and whatever is wrong is told.</summary>
    /// <param name="item">The class that reads the row, one of these types.</param>
    /// <param name="name">What a reader calls the item.</param>
    /// <param name="part">What he calls its sub-type.</param>
    internal static (T SubType, BigInteger Amount) Check<T>(ItemSerializationData data, string item, string name, string part, params ReadOnlySpan<ItemType> types)
        where T : struct, Enum
    {
        ArgumentNullException.ThrowIfNull(data);
        if (!types.Contains(data.ItemType))
            throw new ArgumentException($"Invalid item type for {item}: {data.ItemType}", nameof(data));
        if (!Enum.TryParse<T>(data.SubType, ignoreCase: true, out var subType) || !Enum.IsDefined(subType))
            throw new ArgumentException($"Invalid {name} {part}: {data.SubType}", nameof(data));
        if (!BigInteger.TryParse(data.Amount, NumberStyles.Integer, CultureInfo.InvariantCulture, out var amount))
            throw new ArgumentException($"Invalid {name} amount: {data.Amount}", nameof(data));
        return (subType, amount);
    }
}
