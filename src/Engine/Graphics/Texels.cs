using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// Samples pixels in memory, mixing four at a time. Each channel of a mixed pixel takes 16 bits and is <see cref="WeightSum"/>
/// times as large as in a byte.
/// </summary>
internal readonly unsafe struct Texels
{
    /// <summary>Coordinates are fixed-point numbers with this many fractional bits.</summary>
    public const int FractionBits = 16;

    /// <summary>The weights of two neighbors add up to this, and fit into a signed byte.</summary>
    public const int WeightSum = 1 << WeightBits;

    /// <summary>Channel orders of mixed pixels: unchanged, red and blue swapped, or alpha in every channel.</summary>
    public static readonly Vector256<byte> Same = ChannelOrder(0, 1, 2, 3), Swapped = ChannelOrder(2, 1, 0, 3), AlphaOnly = ChannelOrder(3, 3, 3, 3);

    private const int WeightBits = 6;

    private readonly byte* _pixels;
    private readonly int _rowBytes;
    private readonly int _minU, _minV, _maxU, _maxV;

    public Texels(byte* pixels, int rowBytes, int width, int height)
    {
        _pixels = pixels;
        (_rowBytes, _maxU, _maxV) = (rowBytes, (width - 1 << FractionBits) - 1, (height - 1 << FractionBits) - 1);
    }

    public Texels(SKPixmap pixels) : this((byte*)pixels.GetPixels(), pixels.RowBytes, pixels.Width, pixels.Height) { }

    private Texels(in Texels texels, in SKRect part)
    {
        this = texels;
        (_minU, _minV) = (Math.Max(0, Edge(part.Left)), Math.Max(0, Edge(part.Top)));
        (_maxU, _maxV) = (Math.Clamp(Edge(part.Right), _minU, _maxU), Math.Clamp(Edge(part.Bottom), _minV, _maxV));

        static int Edge(float coordinate) => (int)((coordinate - 0.5f) * (1 << FractionBits));
    }

    /// <summary>The same pixels, with coordinates outside this part clamped to its edge.</summary>
    public Texels ClampedTo(in SKRect part) => new(this, part);

    /// <summary>The colors at four positions, each mixed from the four pixels around it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Vector256<ushort> Mix(Vector128<int> u, Vector128<int> v, Vector256<byte> channelOrder)
    {
        (u, v) = (Clamp(u, _minU, _maxU), Clamp(v, _minV, _maxV));
        var offsets = (v >>> FractionBits) * _rowBytes + (u >>> FractionBits << 2);
        var (above, below) = (Pairs(_pixels, offsets[0], offsets[1], offsets[2], offsets[3]),
            Pairs(_pixels + _rowBytes, offsets[0], offsets[1], offsets[2], offsets[3]));
        // Much of a sprite is empty.
        if ((above | below) == Vector256<byte>.Zero)
            return default;
        var weights = WeightsOf(v);
        var (odd, even) = (Avx2.UnpackLow(above, below), Avx2.UnpackHigh(above, below));
        return MixPairs(MixBytes(odd, Spread(weights, 0, 8), even, Spread(weights, 4, 12)), PairWeights(u), channelOrder);
    }

    /// <summary>Finds the columns around the positions of a row: their byte offsets from the first one, and their weights.</summary>
    public (int First, int Count) FindColumns(int start, int step, int count, int* offsets, Vector256<byte>* weights)
    {
        var end = start + (count - 1) * step;
        var firstColumn = Math.Clamp(Math.Min(start, end), _minU, _maxU) >> FractionBits;
        var u = Vector128.Create(start) + Vector128.Create(0, 1, 2, 3) * step;
        for (var i = 0; i < count; i += 4, u += Vector128.Create(4 * step))
        {
            var clamped = Clamp(u, _minU, _maxU);
            (Vector128.Max((clamped >>> FractionBits) - Vector128.Create(firstColumn), Vector128<int>.Zero) << 2).Store(offsets + i);
            weights[i / 4] = PairWeights(clamped);
        }
        return (firstColumn, (Math.Clamp(Math.Max(start, end), _minU, _maxU) >> FractionBits) - firstColumn + 2);
    }

    /// <summary>Mixes the two rows around a position, but not the columns.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void MixRows(int v, int firstColumn, int columnCount, byte* row)
    {
        v = Math.Clamp(v, _minV, _maxV);
        var above = _pixels + (nint)(v >> FractionBits) * _rowBytes + firstColumn * 4;
        var below = above + _rowBytes;
        var weight = v >> FractionBits - WeightBits & WeightSum - 1;
        var weights = Vector256.Create((ushort)(WeightSum - weight | weight << 8)).AsByte();
        for (var i = 0; i < columnCount; i += Vector256<int>.Count)
        {
            // Memory may end after the last pixel.
            var mask = Vector256.GreaterThan(Vector256.Create(columnCount - i), Vector256.Create(0, 1, 2, 3, 4, 5, 6, 7));
            var (upper, lower) = (Avx2.MaskLoad((int*)above + i, mask).AsByte(), Avx2.MaskLoad((int*)below + i, mask).AsByte());
            MixBytes(Avx2.UnpackLow(upper, lower), weights, Avx2.UnpackHigh(upper, lower), weights).Store(row + i * 4);
        }
    }

    /// <summary>The colors at four positions of a mixed row.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector256<ushort> MixRow(byte* row, int* offsets, Vector256<byte> weights, Vector256<byte> channelOrder)
    {
        var pairs = Pairs(row, offsets[0], offsets[1], offsets[2], offsets[3]);
        return pairs == Vector256<byte>.Zero ? default : MixPairs(pairs, weights, channelOrder);
    }

    /// <summary>Puts each channel next to that of the right neighbor.</summary>
    private static Vector256<byte> ChannelOrder(int first, int second, int third, int fourth)
    {
        var channels = new[] { first, second, third, fourth };
        var channelOrder = new byte[Vector256<byte>.Count];
        for (var i = 0; i < channelOrder.Length; i++)
            channelOrder[i] = (byte)(i % 16 / 8 * 8 + i % 2 * 4 + channels[i / 2 % 4]);
        return Vector256.Create(channelOrder);
    }

    /// <summary>At each of four positions, the pixel and its right neighbor.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<byte> Pairs(byte* row, int first, int second, int third, int fourth) =>
        Vector256.Create(*(ulong*)(row + first), *(ulong*)(row + second), *(ulong*)(row + third), *(ulong*)(row + fourth)).AsByte();

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<ushort> MixPairs(Vector256<byte> pairs, Vector256<byte> weights, Vector256<byte> channelOrder) =>
        Avx2.MultiplyAddAdjacent(Avx2.Shuffle(pairs, channelOrder), weights.AsSByte()).AsUInt16();

    /// <summary>Mixes each pair of bytes.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<byte> MixBytes(Vector256<byte> odd, Vector256<byte> oddWeights, Vector256<byte> even, Vector256<byte> evenWeights)
    {
        var scale = Vector256.Create((short)(1 << 15 - WeightBits));
        return Avx2.PackUnsignedSaturate(
            Avx2.MultiplyHighRoundScale(Avx2.MultiplyAddAdjacent(odd, oddWeights.AsSByte()), scale),
            Avx2.MultiplyHighRoundScale(Avx2.MultiplyAddAdjacent(even, evenWeights.AsSByte()), scale));
    }

    /// <summary>The first two bytes of each position are the weights of the pixels before and after it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<byte> WeightsOf(Vector128<int> coordinates)
    {
        var after = coordinates >>> FractionBits - WeightBits & Vector128.Create(WeightSum - 1);
        return (Vector128.Create(WeightSum) - after | after << 8).AsByte();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<byte> PairWeights(Vector128<int> u) => Avx2.Shuffle(Twice(WeightsOf(u)),
        Vector256.Create((byte)0, 1, 0, 1, 0, 1, 0, 1, 4, 5, 4, 5, 4, 5, 4, 5, 8, 9, 8, 9, 8, 9, 8, 9, 12, 13, 12, 13, 12, 13, 12, 13));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<byte> Spread(Vector128<byte> weights, byte first, byte second) =>
        Avx2.Shuffle(Twice(weights), Vector256.Create(
            Vector128.Create((ushort)(first | first + 1 << 8)), Vector128.Create((ushort)(second | second + 1 << 8))).AsByte());

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<byte> Twice(Vector128<byte> value) => Vector256.Create(value, value);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<int> Clamp(Vector128<int> coordinates, int min, int max) =>
        Vector128.Min(Vector128.Max(coordinates, Vector128.Create(min)), Vector128.Create(max));
}
