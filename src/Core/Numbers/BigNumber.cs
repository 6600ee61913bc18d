using System.Globalization;
using System.Runtime.CompilerServices;
using Newtonsoft.Json;

namespace Quorvane.Core;

/// <summary>
/// A signed fixed-point number with 20 fraction bits and no upper bound, for everything that grows: damage, hit points, rewards.
/// Up to about 8.8 × 10^12 it lives in 64 bits and allocates nothing; a result returns to that form as soon as it fits.
/// </summary>
[JsonConverter(typeof(BigNumberJsonConverter))]
public readonly partial struct BigNumber : IEquatable<BigNumber>, IComparable<BigNumber>
{
    public const int LowBits = 20;
    public const long RawOne = 1L << LowBits;

    private const double FastDoubleLimit = 9.2e18;
    private const long LongShiftMax = (1L << (63 - LowBits)) - 1;

    public static readonly BigNumber Zero = 0;
    public static readonly BigNumber One = 1;
    public static readonly BigNumber PointFive = 0.5;

    /// <summary>The number times 2^20; 0 while <see cref="_bigRaw"/> holds the value.</summary>
    private readonly long _fastRaw;

    /// <summary>The same beyond 64 bits, null otherwise, so that a big and a small value compare by sign.</summary>
    private readonly StrongBox<BigInteger>? _bigRaw;

    private BigNumber(long fastRaw, StrongBox<BigInteger>? bigRaw) => (_fastRaw, _bigRaw) = (fastRaw, bigRaw);

    public BigNumber(int value) => _fastRaw = (long)value << LowBits;

    public BigNumber(long value) => this = value is >= -LongShiftMax and <= LongShiftMax
        ? FromRawFast(value << LowBits)
        : FromRawBI((BigInteger)value << LowBits);

    public BigNumber(float value) : this((double)value) { }

    /// <summary>Cuts off below 2^-20; throws if the value isn't finite.</summary>
    public BigNumber(double value) => this = FromRawDouble(value * RawOne);

    /// <summary>Parses a whole or decimal number with a point; empty text is 0.</summary>
    public BigNumber(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return;
        this = BigInteger.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var whole)
            ? whole
            : double.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);
    }

    /// <summary>From the raw value's little-endian bytes, as <see cref="ToByteArray"/> gives them.</summary>
    public BigNumber(byte[]? raw) => this = raw is null ? default : FromRawBI(new BigInteger(raw));

    /// <summary>The number times 2^20.</summary>
    public BigInteger RawBI => _bigRaw?.Value ?? _fastRaw;

    public static implicit operator BigNumber(int value) => new(value);
    public static implicit operator BigNumber(long value) => new(value);
    public static implicit operator BigNumber(float value) => new((double)value);
    public static implicit operator BigNumber(double value) => new(value);
    public static implicit operator BigNumber(string? text) => new(text);
    public static implicit operator BigNumber(BigInteger value) => FromRawBI(value << LowBits);

    public static BigNumber FromRawFast(long raw) => new(raw, null);

    public static BigNumber FromRawBI(BigInteger raw) =>
        raw >= long.MinValue && raw <= long.MaxValue ? FromRawFast((long)raw) : new(0, new(raw));

    private static BigNumber FromRawDouble(double raw) =>
        raw is > -FastDoubleLimit and < FastDoubleLimit ? FromRawFast((long)raw) : FromRawBI(new BigInteger(raw));

    public float ToFloat() => _bigRaw is null ? _fastRaw * (1f / RawOne) : (float)ToDouble();

    public double ToDouble() => (_bigRaw is null ? _fastRaw : (double)_bigRaw.Value) * (1.0 / RawOne);

    /// <summary>Rounds down; throws beyond 32 bits.</summary>
    public int ToInt() => checked((int)ToLong());

    /// <summary>Rounds down; throws beyond 64 bits.</summary>
    public long ToLong() => _bigRaw is null ? _fastRaw >> LowBits : (long)(_bigRaw.Value >> LowBits);

    /// <summary>Rounds down.</summary>
    public BigInteger ToBigInteger() => _bigRaw is null ? _fastRaw >> LowBits : _bigRaw.Value >> LowBits;

    public byte[] ToByteArray() => RawBI.ToByteArray();

    public bool Equals(BigNumber other) => _bigRaw is null || other._bigRaw is null
        ? _fastRaw == other._fastRaw && _bigRaw == other._bigRaw
        : _bigRaw.Value == other._bigRaw.Value;

    public override bool Equals(object? other) => other is BigNumber number && Equals(number);

    public override int GetHashCode() => _bigRaw?.Value.GetHashCode() ?? _fastRaw.GetHashCode();

    public int CompareTo(BigNumber other)
    {
        if (_bigRaw is null)
            return other._bigRaw is null ? _fastRaw.CompareTo(other._fastRaw) : -other._bigRaw.Value.Sign;
        return other._bigRaw is null ? _bigRaw.Value.Sign : Math.Sign(_bigRaw.Value.CompareTo(other._bigRaw.Value));
    }
}
