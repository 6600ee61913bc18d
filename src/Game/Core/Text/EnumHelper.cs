/*
 * Turns text into enum members, either throwing or reporting failure; StringToEnum rests on
 * TryStringToEnum.
 */
namespace Quorvane.Core;

public static class EnumHelper
{
    public static T StringToEnum<T>(string? value, bool ignoreCase = false) where T : struct, Enum
    {
        // Blank text gets its own message here, before the parse.
        if (string.IsNullOrWhiteSpace(value))
            throw new ArgumentException("Value cannot be null or empty", nameof(value));
        return TryStringToEnum<T>(value, out var result, ignoreCase)
            ? result
            : throw new ArgumentException($"'{value}' is not a valid value for enum type {typeof(T).Name}");
    }

    /// <summary>
    /// Number text parses too, even if no member has that value.
    /// </summary>
    public static bool TryStringToEnum<T>(string? value, out T result, bool ignoreCase = false) where T : struct, Enum =>
        Enum.TryParse(value, ignoreCase, out result);
}
