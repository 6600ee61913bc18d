namespace Quorvane.Core;

/// <summary>Other number types are converted implicitly, which costs a shift.</summary>
public readonly partial struct BigNumber
{
    public static BigNumber operator +(BigNumber a, BigNumber b)
    {
        if (AreFast(a, b))
        {
            var sum = a._fastRaw + b._fastRaw;
            if (((a._fastRaw ^ sum) & (b._fastRaw ^ sum)) >= 0)
                return FromRawFast(sum);
        }
        return FromRawBI(a.RawBI + b.RawBI);
    }

    public static BigNumber operator -(BigNumber a, BigNumber b)
    {
        if (AreFast(a, b))
        {
            var difference = a._fastRaw - b._fastRaw;
            if (((a._fastRaw ^ b._fastRaw) & (a._fastRaw ^ difference)) >= 0)
                return FromRawFast(difference);
        }
        return FromRawBI(a.RawBI - b.RawBI);
    }

    public static BigNumber operator -(BigNumber value) => Zero - value;

    /// <summary>Rounds down.</summary>
    public static BigNumber operator *(BigNumber a, BigNumber b)
    {
        if (AreFast(a, b))
        {
            var high = Math.BigMul(a._fastRaw, b._fastRaw, out long low);
            // Without its 20 surplus bits, the product fits if only sign bits remain above.
            if (high >> (LowBits - 1) is 0 or -1)
                return FromRawFast((high << (64 - LowBits)) | (low >>> LowBits));
        }
        return FromRawBI((a.RawBI * b.RawBI) >> LowBits);
    }

    /// <summary>Rounds toward zero.</summary>
    public static BigNumber operator /(BigNumber a, BigNumber b) =>
        AreFast(a, b) && TryDivide(a._fastRaw, b._fastRaw, out var quotient)
            ? FromRawFast(quotient)
            : FromRawBI((a.RawBI << LowBits) / b.RawBI);

    public static BigNumber operator <<(BigNumber value, int count) => FromRawBI(value.RawBI << count);

    public static BigNumber operator >>(BigNumber value, int count) => FromRawBI(value.RawBI >> count);

    public static bool operator ==(BigNumber a, BigNumber b) => a.Equals(b);
    public static bool operator !=(BigNumber a, BigNumber b) => !a.Equals(b);
    public static bool operator <(BigNumber a, BigNumber b) => a.CompareTo(b) < 0;
    public static bool operator >(BigNumber a, BigNumber b) => a.CompareTo(b) > 0;
    public static bool operator <=(BigNumber a, BigNumber b) => a.CompareTo(b) <= 0;
    public static bool operator >=(BigNumber a, BigNumber b) => a.CompareTo(b) >= 0;

    private static bool AreFast(BigNumber a, BigNumber b) => a._bigRaw is null && b._bigRaw is null;

    /// <summary>Divides in two steps, so that 64 bits are nearly always enough.</summary>
    private static bool TryDivide(long a, long b, out long quotient)
    {
        quotient = 0;
        // 0 is left to throw; -1 could overflow.
        if (b is 0 or -1)
            return false;
        var (whole, remainder) = Math.DivRem(a, b);
        if (whole is < -LongShiftMax or > LongShiftMax)
            return false;
        var fraction = remainder is >= -LongShiftMax and <= LongShiftMax
            ? (remainder << LowBits) / b
            : (long)(((Int128)remainder << LowBits) / b);
        quotient = (whole << LowBits) + fraction;
        return true;
    }
}
