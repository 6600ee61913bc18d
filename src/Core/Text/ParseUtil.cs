using System.Globalization;

namespace Quorvane.Core;

/// <summary>Parses values from saves and tables; unreadable ones are 0.</summary>
public static class ParseUtil
{
    public static float ParseFloat(string? text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : 0;

    public static long ParseLong(string? text) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : 0;

    public static int ParseInt(string? text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : 0;

    public static T ParseEnum<T>(string? text) where T : struct, Enum => Enum.TryParse<T>(text, out var value) ? value : default;
}
