using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>Part of a page, to be drawn onto a picture.</summary>
internal readonly unsafe struct Piece
{
    /// <summary>Pixels that cover more page pixels than this in each direction are averaged from four samples.</summary>
    private const float Small = 2;

    private readonly Corners _corners;
    private readonly Texels _texels;

    /// <summary>Where the centre of the box's first pixel lies on the page, and how far that moves per column and row.</summary>
    private readonly (int U, int V) _start, _right, _down;

    private readonly Vector256<byte> _order;
    private readonly Vector256<ushort> _tint;
    private readonly bool _isSmall;

    /// <param name="order">How the page's colour channels map to the picture's.</param>
    /// <param name="tint">The factor for each channel; 1024 leaves it unchanged.</param>
    public Piece(in Corners corners, in Texels texels, in SKRect source, Vector256<byte> order, Vector256<ushort> tint)
    {
        (_corners, _texels, _order, _tint) = (corners, texels.Only(source), order, tint);
        var (across, down, size) = (corners.Across, corners.Down, new Vector2(source.Width, source.Height));
        var area = across.X * down.Y - across.Y * down.X;
        if (area == 0)
            return;
        Box = corners.Box;
        var (column, row) = (new Vector2(down.Y, -across.Y) * size / area, new Vector2(-down.X, across.X) * size / area);
        _isSmall = MathF.Abs(size.X * size.Y / area) > Small * Small;
        var way = new Vector2(Box.Left, Box.Top) + new Vector2(_isSmall ? 0.25f : 0.5f) - corners.Middle;
        _start = Fixed(new Vector2(source.MidX, source.MidY) - new Vector2(0.5f) + way.X * column + way.Y * row);
        (_right, _down) = (Fixed(column), Fixed(row));
    }

    /// <summary>The pixels that it may cover.</summary>
    public SKRectI Box { get; }

    /// <summary>Blends the part within the clip over the picture.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Draw(byte* picture, int rowBytes, SKRectI clip)
    {
        if (!clip.IntersectsWith(Box))
            return;
        clip.Intersect(Box);
        if (_corners.IsUpright && !_isSmall)
            DrawUpright(picture, rowBytes, clip);
        else
            DrawTurned(picture, rowBytes, clip);
    }

    /// <summary>Upright pieces need the same page columns in every row, and only two page rows for each row of the picture.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization), SkipLocalsInit]
    private void DrawUpright(byte* picture, int rowBytes, SKRectI place)
    {
        var (texels, order, tint, width) = (_texels, _order, _tint, place.Width);
        var (u, v) = PlaceOf(place.Left, place.Top);
        var offsets = stackalloc int[width + 3];
        var shares = stackalloc Vector256<byte>[(width + 3) / 4];
        var (first, count) = texels.Columns(u, _right.U, width, offsets, shares);
        var row = stackalloc byte[count * 4 + 32];
        for (var y = place.Top; y < place.Bottom; y++, v += _down.V)
        {
            texels.MixRows(v, first, count, row);
            var there = (uint*)(picture + (nint)y * rowBytes) + place.Left;
            for (var x = 0; x < width; x += 4)
                Blend(Texels.MixRow(row, offsets + x, shares[x / 4], order), tint, there + x, width - x);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void DrawTurned(byte* picture, int rowBytes, SKRectI place)
    {
        var (texels, order, tint, isSmall) = (_texels, _order, _tint, _isSmall);
        var ((rightU, rightV), (downU, downV)) = (_right, _down);
        for (var y = place.Top; y < place.Bottom; y++)
        {
            var (first, end) = _corners.ColumnsOf(y);
            (first, end) = (Math.Max(first, place.Left), Math.Min(end, place.Right));
            var there = (uint*)(picture + (nint)y * rowBytes);
            var (startU, startV) = PlaceOf(first, y);
            var u = Vector128.Create(startU) + Vector128.Create(0, 1, 2, 3) * rightU;
            var v = Vector128.Create(startV) + Vector128.Create(0, 1, 2, 3) * rightV;
            for (var x = first; x < end; x += 4, u += Vector128.Create(4 * rightU), v += Vector128.Create(4 * rightV))
            {
                var mixed = texels.Mix(u, v, order);
                if (isSmall)
                {
                    mixed = (mixed + texels.Mix(u + Vector128.Create(rightU / 2), v + Vector128.Create(rightV / 2), order)
                        + texels.Mix(u + Vector128.Create(downU / 2), v + Vector128.Create(downV / 2), order)
                        + texels.Mix(u + Vector128.Create((rightU + downU) / 2), v + Vector128.Create((rightV + downV) / 2), order)) >>> 2;
                }
                Blend(mixed, tint, there + x, end - x);
            }
        }
    }

    /// <summary>Where the centre of a picture pixel lies on the page, no matter how the picture is split into parts.</summary>
    private (int U, int V) PlaceOf(int column, int row)
    {
        var (x, y) = (column - Box.Left, row - Box.Top);
        return (_start.U + x * _right.U + y * _down.U, _start.V + x * _right.V + y * _down.V);
    }

    private static (int U, int V) Fixed(Vector2 place) =>
        (float.ConvertToIntegerNative<int>(place.X * (1 << Texels.Digits)), float.ConvertToIntegerNative<int>(place.Y * (1 << Texels.Digits)));

    /// <summary>Blends up to four mixed pixels over others.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void Blend(Vector256<ushort> mixed, Vector256<ushort> tint, uint* there, int left)
    {
        if (mixed == Vector256<ushort>.Zero)
            return;
        var pixels = Avx2.MultiplyHigh(mixed + Vector256.Create((ushort)(Texels.Whole / 2)), tint);
        if (left >= 4)
        {
            Over(pixels, Vector128.Load(there)).Store(there);
            return;
        }
        var mask = Vector128.GreaterThan(Vector128.Create(left), Vector128.Create(0, 1, 2, 3)).AsUInt32();
        Avx2.MaskStore(there, mask, Over(pixels, Avx2.MaskLoad(there, mask)));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<uint> Over(Vector256<ushort> pixels, Vector128<uint> others)
    {
        var alpha = Avx2.Shuffle(pixels.AsByte(), Vector256.Create((byte)6, 7, 6, 7, 6, 7, 6, 7, 14, 15, 14, 15, 14, 15, 14, 15, 6, 7, 6, 7, 6, 7, 6, 7, 14, 15, 14, 15, 14, 15, 14, 15)).AsUInt16();
        var sum = (pixels + (Avx2.ConvertToVector256Int16(others.AsByte()).AsUInt16() * (Vector256.Create((ushort)256) - alpha) >>> 8)).AsInt16();
        return Sse2.PackUnsignedSaturate(sum.GetLower(), sum.GetUpper()).AsUInt32();
    }
}
