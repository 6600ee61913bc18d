using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>Pixels in memory from which others are mixed.</summary>
internal readonly unsafe struct Texels(byte* first, int rowBytes, int width, int height)
{
    /// <summary>Places are whole numbers with so many binary digits behind the point.</summary>
    public const int Digits = 16;

    private readonly byte* _first = first;
    private readonly int _rowBytes = rowBytes;
    private readonly Vector128<int> _mostU = Vector128.Create((width - 1 << Digits) - 1);
    private readonly Vector128<int> _mostV = Vector128.Create((height - 1 << Digits) - 1);

    public Texels(SKPixmap pixels) : this((byte*)pixels.GetPixels(), pixels.RowBytes, pixels.Width, pixels.Height) { }

    /// <summary>
    /// The colours at four places, each mixed from the four pixels around it, in sixteen bits for each part.
    /// They come as the first and the third, the second and the fourth.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Vector256<ushort> Mix(Vector128<int> u, Vector128<int> v)
    {
        u = Vector128.Min(Vector128.Max(u, Vector128<int>.Zero), _mostU);
        v = Vector128.Min(Vector128.Max(v, Vector128<int>.Zero), _mostV);
        var offsets = (v >>> Digits) * _rowBytes + (u >>> Digits << 2);
        var (top, otherTop) = (Two(_first, offsets[0], offsets[1]), Two(_first, offsets[2], offsets[3]));
        var next = _first + _rowBytes;
        var (bottom, otherBottom) = (Two(next, offsets[0], offsets[1]), Two(next, offsets[2], offsets[3]));
        // Much of a sprite is empty.
        if ((top | otherTop | bottom | otherBottom) == Vector128<ulong>.Zero)
            return default;
        var (shareU, shareV) = ((u >>> 8 & Vector128.Create(255)).AsByte(), (v >>> 8 & Vector128.Create(255)).AsByte());
        var (sharesU, sharesV) = (Vector256.Create(shareU, shareU), Vector256.Create(shareV, shareV));
        var firstTwo = Vector256.Create((byte)0, 1, 0, 1, 0, 1, 0, 1, 0, 1, 0, 1, 0, 1, 0, 1, 4, 5, 4, 5, 4, 5, 4, 5, 4, 5, 4, 5, 4, 5, 4, 5);
        var lastTwo = firstTwo + Vector256.Create((byte)8);
        var first = Weigh(top, bottom, Avx2.Shuffle(sharesU, firstTwo).AsUInt16(), Avx2.Shuffle(sharesV, firstTwo).AsUInt16()).AsUInt64();
        var last = Weigh(otherTop, otherBottom, Avx2.Shuffle(sharesU, lastTwo).AsUInt16(), Avx2.Shuffle(sharesV, lastTwo).AsUInt16()).AsUInt64();
        return (Avx2.UnpackLow(first, last).AsUInt16() + Avx2.UnpackHigh(first, last).AsUInt16()) >>> 8;
    }

    /// <summary>At each of two places, the pixel and its right neighbour.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<ulong> Two(byte* row, int first, int second) => Vector128.Create(*(ulong*)(row + first), *(ulong*)(row + second));

    /// <summary>For two places, the left and the right neighbour, each with its share in what is seen.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<ushort> Weigh(Vector128<ulong> top, Vector128<ulong> bottom, Vector256<ushort> shareU, Vector256<ushort> shareV)
    {
        var above = Avx2.ConvertToVector256Int16(top.AsByte()).AsUInt16();
        var below = Avx2.ConvertToVector256Int16(bottom.AsByte()).AsUInt16();
        var column = (above << 8) + (below - above) * shareV >>> 8;
        // The right one gets its share, the left one what is left of 256.
        const ulong minus = ulong.MaxValue, plus = 0x0001_0001_0001_0001, all = plus << 8;
        return column * (Vector256.Create(all, 0, all, 0).AsUInt16() + shareU * Vector256.Create(minus, plus, minus, plus).AsUInt16());
    }
}
