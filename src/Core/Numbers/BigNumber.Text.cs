using System.Globalization;

namespace Quorvane.Core;

public readonly partial struct BigNumber
{
    private const string Base64Prefix = "bs";
    private const int PlainLimit = 10_000;

    private static readonly string[] StringFormat = ["0", "0.#", "0.##", "0.###"];

    /// <summary>The form in which every document stores a number.</summary>
    public string SaveString() => Base64Prefix + Convert.ToBase64String(ToByteArray());

    /// <summary>Reads the stored form, and plain numbers from older documents.</summary>
    public static BigNumber LoadString(string? stored) =>
        stored is not null && stored.StartsWith(Base64Prefix, StringComparison.Ordinal)
            ? new BigNumber(Convert.FromBase64String(stored[Base64Prefix.Length..]))
            : new BigNumber(stored);

    public override string ToString() => GetUnitString(3);

    /// <summary>The text shown on screens: 9999.5, 12.3K, 1.5e30. Decimal places apply only below 10,000.</summary>
    public string GetUnitString(int decimalPlaces)
    {
        if (Abs(ToBigInt(true)) < PlainLimit)
            return ToFormattedString(ToFloat(), decimalPlaces);
        var magnitude = Abs(this);
        if (magnitude._bigRaw is null)
            return BigIntegerExtensions.Abbreviate(magnitude.ToLong(), this < Zero);
        // Numbers made from floats can be slightly too low: 2e28 must not read 1.9e28.
        var whole = magnitude.ToBigInteger();
        return BigIntegerExtensions.Abbreviate(whole < BigIntegerExtensions.ScientificThreshold ? whole : whole + whole / 1_000_000_000, this < Zero);
    }

    public static string ToFormattedString(float value, int decimalPlaces)
    {
        var text = decimalPlaces > 0
            ? value.ToString(StringFormat[Math.Min(decimalPlaces, 3)], CultureInfo.CurrentCulture)
            : MathF.Round(value).ToString("0", CultureInfo.CurrentCulture);
        // A small loss rounded to zero would keep its sign.
        return text is "-0" ? "0" : text;
    }

    /// <summary>Rounded, with three decimals of its unit: A for millions, B for billions, AA after Z.</summary>
    public string GetUnitStringAlphabet()
    {
        var whole = ToBigInt(true).ToBigInteger();
        var digits = BigInteger.Abs(whole).ToString();
        if (digits.Length < 7)
            return whole.ToString();
        var (unit, extraDigits) = Math.DivRem(digits.Length - 4, 3);
        return $"{(whole.Sign < 0 ? "-" : "")}{digits[..(extraDigits + 1)]}.{digits[(extraDigits + 1)..(extraDigits + 4)]}{ToBase26(unit)}";
    }

    /// <summary>A packed score with its unit.</summary>
    public static string LongScoreToString(long score)
    {
        var (unit, mantissa) = SplitScore(score);
        if (unit == 0 && score < 1000)
            return score.ToString(CultureInfo.CurrentCulture);
        if (unit < BigIntegerExtensions.UnitAlphabet.Length)
            return Shorten(mantissa / 1000m) + BigIntegerExtensions.UnitAlphabet[unit];
        var extraDigits = mantissa switch { < 10_000 => 0, < 100_000 => 1, _ => 2 };
        var scale = extraDigits switch { 0 => 1_000m, 1 => 10_000m, _ => 100_000m };
        return $"{Shorten(mantissa / scale)}e{unit * 3 + 3 + extraDigits}";

        static string Shorten(decimal value) =>
            (decimal.Truncate(Math.Round(value, 2) * 10) / 10).ToString("0.0", CultureInfo.CurrentCulture);
    }

    private static string ToBase26(int number) =>
        number == 0 ? "" : ToBase26((number - 1) / 26) + (char)('A' + (number - 1) % 26);
}
