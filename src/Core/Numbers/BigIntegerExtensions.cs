using System.Globalization;

namespace Quorvane.Core;

/// <summary>The short text of large whole amounts: 12.3K, 999.9Y, 1.0e27.</summary>
public static class BigIntegerExtensions
{
    public const string UnitAlphabet = "KMBTPEZY";

    /// <summary>Commas and points swap roles between languages; a space, non-breaking here, reads the same in all.</summary>
    private static readonly NumberFormatInfo Spaced = new() { NumberGroupSeparator = "\u00a0" };

    internal static readonly BigInteger ScientificThreshold = BigInteger.Pow(10, 27);

    public static string GetUnitString(this BigInteger amount) => BigInteger.Abs(amount) < 10_000
        ? amount.ToString(CultureInfo.InvariantCulture)
        : Abbreviate(BigInteger.Abs(amount), amount.Sign < 0);

    /// <summary>All digits, for prices and amounts beside them: 3300, 14 000.</summary>
    public static string GetFullString<T>(this T amount) where T : IBinaryInteger<T> =>
        amount.ToString(T.Abs(amount) < T.CreateChecked(10_000) ? "0" : "#,0", Spaced);

    /// <summary>For prices and balances: all digits below 100,000, so that they can be compared.</summary>
    public static string GetMoneyString(this BigInteger amount) =>
        BigInteger.Abs(amount) < 100_000 ? amount.GetFullString() : amount.GetUnitString();

    /// <summary>For a magnitude from 1,000; digits are cut, never rounded up.</summary>
    internal static string Abbreviate(BigInteger magnitude, bool isNegative)
    {
        const long billion = 1_000_000_000;
        if (magnitude <= long.MaxValue)
            return Abbreviate((long)magnitude, isNegative);
        if (magnitude < ScientificThreshold)
            return Abbreviate((long)(magnitude / billion), isNegative, 3);
        var digits = magnitude.ToString(CultureInfo.InvariantCulture);
        return $"{(isNegative ? "-" : "")}{digits[0]}.{digits[1]}e{digits.Length - 1}";
    }

    internal static string Abbreviate(long magnitude, bool isNegative, int unit = 0)
    {
        var tenths = magnitude / 100;
        for (; tenths >= 10_000; tenths /= 1000)
            unit++;
        return string.Create(CultureInfo.InvariantCulture, $"{(isNegative ? "-" : "")}{tenths / 10}.{tenths % 10}{UnitAlphabet[unit]}");
    }
}
