namespace Quorvane.Core;

public readonly partial struct BigNumber
{
    private const int ScoreUnit = 1_000_000;

    public static BigNumber Abs(BigNumber value) => value < Zero ? -value : value;

    public static BigNumber Min(BigNumber num1, BigNumber num2) => num1 < num2 ? num1 : num2;

    public static BigNumber Max(BigNumber num1, BigNumber num2) => num1 > num2 ? num1 : num2;

    public static BigNumber Sqr(BigNumber value) => value * value;

    /// <summary>The square root with double precision; throws if negative.</summary>
    public static BigNumber Sqrt(BigNumber value)
    {
        const double rootOfOne = 1 << (LowBits / 2);
        // A big value may exceed the largest double; its logarithm never does.
        var root = value._bigRaw is null ? Math.Sqrt(value._fastRaw) : Math.Exp(BigInteger.Log(value._bigRaw.Value) / 2);
        return FromRawDouble(root * rootOfOne + 0.5);
    }

    public static BigNumber Pow(BigNumber value, int exponent) =>
        FromRawBI(BigInteger.Pow(value.RawBI, exponent) >> (LowBits * (exponent - 1)));

    /// <summary>
    /// Approximates a fractional exponent by square roots until <paramref name="precision"/> reaches 1. Don't change it:
    /// prices and strengths in stored accounts were calculated with exactly this.
    /// </summary>
    public static BigNumber Pow(BigNumber value, double exponent, double precision = 1e-6) => exponent switch
    {
        < 0 => One / Pow(value, -exponent),
        >= 10 => Sqr(Pow(value, exponent / 2)),
        >= 1 => value * Pow(value, exponent - 1),
        _ when precision >= 1 => Sqrt(value),
        _ => Sqrt(Pow(value, exponent * 2, precision * 2)),
    };

    /// <summary>Rounds down.</summary>
    public BigNumber GetFloor() =>
        _bigRaw is null ? FromRawFast(_fastRaw & -RawOne) : FromRawBI((_bigRaw.Value >> LowBits) << LowBits);

    /// <summary>Rounds down, or to the nearest with halves up.</summary>
    public BigNumber ToBigInt(bool isRound) => isRound ? (this + PointFive).GetFloor() : GetFloor();

    /// <summary>Packs leading digits and magnitude into one integer that sorts like the number: 1,234,567 becomes 1,001,234.</summary>
    public long ToLongScore()
    {
        if (this < ScoreUnit)
            return ToLong();
        var digits = ToBigInt(true).ToBigInteger().ToString();
        var (unit, extraDigits) = Math.DivRem(digits.Length - 4, 3);
        return long.Parse(digits.AsSpan(0, extraDigits + 4)) + unit * (long)ScoreUnit;
    }

    /// <summary>Unpacks a score, to three decimals of its unit.</summary>
    public static BigNumber FromLongScore(long score)
    {
        var (unit, mantissa) = SplitScore(score);
        return unit < 1 ? score : Pow(1000, unit + 1) * mantissa / 1000;
    }

    /// <summary>Only a score's low 32 bits hold its unit: plain scores may be longer.</summary>
    private static (int Unit, long Mantissa) SplitScore(long score)
    {
        var unit = unchecked((int)score) / ScoreUnit;
        return (unit, score - (long)unit * ScoreUnit);
    }
}
