using System.Collections;
using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Quorvane.LocalBackend;

/// <summary>The values that the store keeps (null, bool, long, double, string, lists, maps) and their JSON text.</summary>
internal static class Values
{
    private static readonly JsonSerializerOptions Options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static string Serialize(object? value) => JsonSerializer.Serialize(value, Options);

    public static object? Parse(string text)
    {
        using var document = JsonDocument.Parse(text);
        return Read(document.RootElement);
    }

    /// <summary>Converts a caller's value to the store's types; <paramref name="before"/> is the value to be replaced.</summary>
    public static object? Normalize(object? value, object? before, long now) => value switch
    {
        null or bool or long or string => value,
        int or short or byte or sbyte or ushort or uint => Convert.ToInt64(value, CultureInfo.InvariantCulture),
        double or float => RequireFinite(Convert.ToDouble(value, CultureInfo.InvariantCulture)),
        FieldValue.Now => now,
        FieldValue.Sum sum => before is double number ? (object)(number + sum.By) : (before as long? ?? 0) + sum.By,
        IReadOnlyDictionary<string, object?> map => map.ToDictionary(entry => entry.Key, entry => Normalize(entry.Value, null, now)),
        IEnumerable list and not IDictionary => list.Cast<object?>().Select(item => Normalize(item, null, now)).ToList(),
        _ => throw new BackendException(BackendFailure.Invalid, $"The backend can't store a {value.GetType().Name}."),
    };

    public static double? ToNumber(object? value) => value switch
    {
        long whole => whole,
        double number => number,
        _ => null,
    };

    /// <summary>Order: null, booleans, numbers, strings, all others.</summary>
    public static int Compare(object? left, object? right)
    {
        if (left is long first && right is long second)
            return first.CompareTo(second);
        if (ToNumber(left) is { } leftNumber && ToNumber(right) is { } rightNumber)
            return leftNumber.CompareTo(rightNumber);
        return left is string leftText && right is string rightText
            ? string.CompareOrdinal(leftText, rightText)
            : TypeOrder(left).CompareTo(TypeOrder(right));
    }

    private static int TypeOrder(object? value) => value switch
    {
        null => 0,
        false => 1,
        true => 2,
        long or double => 3,
        string => 4,
        _ => 5,
    };

    private static double RequireFinite(double number) =>
        double.IsFinite(number) ? number : throw new BackendException(BackendFailure.Invalid, "The backend can't store infinity or NaN.");

    private static object? Read(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        JsonValueKind.Number => element.TryGetInt64(out var whole) ? (object)whole : element.GetDouble(),
        JsonValueKind.String => element.GetString(),
        JsonValueKind.Array => element.EnumerateArray().Select(Read).ToList(),
        JsonValueKind.Object => ReadMap(element),
        _ => null,
    };

    private static Map ReadMap(JsonElement element)
    {
        var map = new Map();
        foreach (var member in element.EnumerateObject())
            map[member.Name] = Read(member.Value);
        return map;
    }
}
