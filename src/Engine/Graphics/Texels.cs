using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// Samples pixels in memory, mixing four at a time. Each channel of a mixed pixel takes 16 bits and is <see cref="Whole"/>
/// times as large as in a byte.
/// </summary>
internal readonly unsafe struct Texels
{
    /// <summary>Places are fixed-point numbers with this many fractional bits.</summary>
    public const int Digits = 16;

    /// <summary>The shares of two neighbours add up to this, and fit into a signed byte.</summary>
    public const int Whole = 1 << ShareDigits;

    /// <summary>Channel orders of mixed pixels: unchanged, red and blue swapped, or alpha in every channel.</summary>
    public static readonly Vector256<byte> Same = Order(0, 1, 2, 3), Swapped = Order(2, 1, 0, 3), AlphaOnly = Order(3, 3, 3, 3);

    private const int ShareDigits = 6;

    private readonly byte* _first;
    private readonly int _rowBytes;
    private readonly int _leastU, _leastV, _mostU, _mostV;

    public Texels(byte* first, int rowBytes, int width, int height)
    {
        _first = first;
        (_rowBytes, _mostU, _mostV) = (rowBytes, (width - 1 << Digits) - 1, (height - 1 << Digits) - 1);
    }

    public Texels(SKPixmap pixels) : this((byte*)pixels.GetPixels(), pixels.RowBytes, pixels.Width, pixels.Height) { }

    private Texels(in Texels whole, in SKRect part)
    {
        this = whole;
        (_leastU, _leastV) = (Math.Max(0, Edge(part.Left)), Math.Max(0, Edge(part.Top)));
        (_mostU, _mostV) = (Math.Clamp(Edge(part.Right), _leastU, _mostU), Math.Clamp(Edge(part.Bottom), _leastV, _mostV));

        static int Edge(float place) => (int)((place - 0.5f) * (1 << Digits));
    }

    /// <summary>The same pixels, with places outside this part clamped to its edge.</summary>
    public Texels Only(in SKRect part) => new(this, part);

    /// <summary>The colours at four places, each mixed from the four pixels around it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Vector256<ushort> Mix(Vector128<int> u, Vector128<int> v, Vector256<byte> order)
    {
        (u, v) = (Within(u, _leastU, _mostU), Within(v, _leastV, _mostV));
        var offsets = (v >>> Digits) * _rowBytes + (u >>> Digits << 2);
        var (above, below) = (Pairs(_first, offsets[0], offsets[1], offsets[2], offsets[3]), Pairs(_first + _rowBytes, offsets[0], offsets[1], offsets[2], offsets[3]));
        // Much of a sprite is empty.
        if ((above | below) == Vector256<byte>.Zero)
            return default;
        var shares = SharesOf(v);
        var (odd, even) = (Avx2.UnpackLow(above, below), Avx2.UnpackHigh(above, below));
        return MixPairs(MixBytes(odd, Spread(shares, 0, 8), even, Spread(shares, 4, 12)), PairShares(u), order);
    }

    /// <summary>Finds the columns around the places of a row: their byte offsets from the first one, and their shares.</summary>
    public (int First, int Count) Columns(int start, int step, int count, int* offsets, Vector256<byte>* shares)
    {
        var end = start + (count - 1) * step;
        var first = Math.Clamp(Math.Min(start, end), _leastU, _mostU) >> Digits;
        var u = Vector128.Create(start) + Vector128.Create(0, 1, 2, 3) * step;
        for (var at = 0; at < count; at += 4, u += Vector128.Create(4 * step))
        {
            var inside = Within(u, _leastU, _mostU);
            (Vector128.Max((inside >>> Digits) - Vector128.Create(first), Vector128<int>.Zero) << 2).Store(offsets + at);
            shares[at / 4] = PairShares(inside);
        }
        return (first, (Math.Clamp(Math.Max(start, end), _leastU, _mostU) >> Digits) - first + 2);
    }

    /// <summary>Mixes the two rows around a place, but not the columns.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void MixRows(int v, int first, int count, byte* row)
    {
        v = Math.Clamp(v, _leastV, _mostV);
        var above = _first + (nint)(v >> Digits) * _rowBytes + first * 4;
        var below = above + _rowBytes;
        var share = v >> Digits - ShareDigits & Whole - 1;
        var shares = Vector256.Create((ushort)(Whole - share | share << 8)).AsByte();
        for (var at = 0; at < count; at += Vector256<int>.Count)
        {
            // Memory may end after the last pixel.
            var mask = Vector256.GreaterThan(Vector256.Create(count - at), Vector256.Create(0, 1, 2, 3, 4, 5, 6, 7));
            var (upper, lower) = (Avx2.MaskLoad((int*)above + at, mask).AsByte(), Avx2.MaskLoad((int*)below + at, mask).AsByte());
            MixBytes(Avx2.UnpackLow(upper, lower), shares, Avx2.UnpackHigh(upper, lower), shares).Store(row + at * 4);
        }
    }

    /// <summary>The colours at four places of a mixed row.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector256<ushort> MixRow(byte* row, int* offsets, Vector256<byte> shares, Vector256<byte> order)
    {
        var pairs = Pairs(row, offsets[0], offsets[1], offsets[2], offsets[3]);
        return pairs == Vector256<byte>.Zero ? default : MixPairs(pairs, shares, order);
    }

    /// <summary>Puts each channel next to that of the right neighbour.</summary>
    private static Vector256<byte> Order(int first, int second, int third, int fourth)
    {
        var parts = new[] { first, second, third, fourth };
        var order = new byte[Vector256<byte>.Count];
        for (var i = 0; i < order.Length; i++)
            order[i] = (byte)(i % 16 / 8 * 8 + i % 2 * 4 + parts[i / 2 % 4]);
        return Vector256.Create(order);
    }

    /// <summary>At each of four places, the pixel and its right neighbour.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<byte> Pairs(byte* row, int first, int second, int third, int fourth) =>
        Vector256.Create(*(ulong*)(row + first), *(ulong*)(row + second), *(ulong*)(row + third), *(ulong*)(row + fourth)).AsByte();

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<ushort> MixPairs(Vector256<byte> pairs, Vector256<byte> shares, Vector256<byte> order) =>
        Avx2.MultiplyAddAdjacent(Avx2.Shuffle(pairs, order), shares.AsSByte()).AsUInt16();

    /// <summary>Mixes each pair of bytes.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<byte> MixBytes(Vector256<byte> odd, Vector256<byte> oddShares, Vector256<byte> even, Vector256<byte> evenShares)
    {
        var scale = Vector256.Create((short)(1 << 15 - ShareDigits));
        return Avx2.PackUnsignedSaturate(
            Avx2.MultiplyHighRoundScale(Avx2.MultiplyAddAdjacent(odd, oddShares.AsSByte()), scale),
            Avx2.MultiplyHighRoundScale(Avx2.MultiplyAddAdjacent(even, evenShares.AsSByte()), scale));
    }

    /// <summary>The first two bytes of each place are the shares of the pixels before and after it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<byte> SharesOf(Vector128<int> places)
    {
        var behind = places >>> Digits - ShareDigits & Vector128.Create(Whole - 1);
        return (Vector128.Create(Whole) - behind | behind << 8).AsByte();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<byte> PairShares(Vector128<int> u) => Avx2.Shuffle(Twice(SharesOf(u)),
        Vector256.Create((byte)0, 1, 0, 1, 0, 1, 0, 1, 4, 5, 4, 5, 4, 5, 4, 5, 8, 9, 8, 9, 8, 9, 8, 9, 12, 13, 12, 13, 12, 13, 12, 13));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<byte> Spread(Vector128<byte> shares, byte first, byte second) =>
        Avx2.Shuffle(Twice(shares), Vector256.Create(Vector128.Create((ushort)(first | first + 1 << 8)), Vector128.Create((ushort)(second | second + 1 << 8))).AsByte());

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<byte> Twice(Vector128<byte> value) => Vector256.Create(value, value);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<int> Within(Vector128<int> places, int least, int most) => Vector128.Min(Vector128.Max(places, Vector128.Create(least)), Vector128.Create(most));
}
