using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>Part of a page, to be drawn onto a picture.</summary>
internal readonly unsafe struct PictureQuad
{
    /// <summary>Pixels that cover more page pixels than this in each direction are averaged from four samples.</summary>
    private const float MaxShrink = 2;

    private readonly Corners _corners;
    private readonly Texels _texels;

    /// <summary>Where the center of the first pixel of the bounds lies on the page, and how far that moves per column and row.</summary>
    private readonly (int U, int V) _start, _stepRight, _stepDown;

    private readonly Vector256<byte> _channelOrder;
    private readonly Vector256<ushort> _tint;
    private readonly bool _isShrunk;

    /// <param name="channelOrder">How the page's color channels map to the picture's.</param>
    /// <param name="tint">The factor for each channel; 1024 leaves it unchanged.</param>
    public PictureQuad(in Corners corners, in Texels texels, in SKRect source, Vector256<byte> channelOrder, Vector256<ushort> tint)
    {
        (_corners, _texels, _channelOrder, _tint) = (corners, texels.ClampedTo(source), channelOrder, tint);
        var (across, down, size) = (corners.Across, corners.Down, new Vector2(source.Width, source.Height));
        var area = across.X * down.Y - across.Y * down.X;
        if (area == 0)
            return;
        Bounds = corners.Bounds;
        var (stepRight, stepDown) = (new Vector2(down.Y, -across.Y) * size / area, new Vector2(-down.X, across.X) * size / area);
        _isShrunk = MathF.Abs(size.X * size.Y / area) > MaxShrink * MaxShrink;
        var offset = new Vector2(Bounds.Left, Bounds.Top) + new Vector2(_isShrunk ? 0.25f : 0.5f) - corners.Middle;
        _start = ToFixedPoint(new Vector2(source.MidX, source.MidY) - new Vector2(0.5f) + offset.X * stepRight + offset.Y * stepDown);
        (_stepRight, _stepDown) = (ToFixedPoint(stepRight), ToFixedPoint(stepDown));
    }

    /// <summary>The pixels that it may cover.</summary>
    public SKRectI Bounds { get; }

    /// <summary>Blends the part within the clip over the picture.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Draw(byte* picture, int rowBytes, SKRectI clip)
    {
        if (!clip.IntersectsWith(Bounds))
            return;
        clip.Intersect(Bounds);
        if (_corners.IsUpright && !_isShrunk)
            DrawUpright(picture, rowBytes, clip);
        else
            DrawTurned(picture, rowBytes, clip);
    }

    /// <summary>Upright quads need the same page columns in every row, and only two page rows for each row of the picture.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization), SkipLocalsInit]
    private void DrawUpright(byte* picture, int rowBytes, SKRectI clip)
    {
        var (texels, channelOrder, tint, width) = (_texels, _channelOrder, _tint, clip.Width);
        var (u, v) = PagePointOf(clip.Left, clip.Top);
        var offsets = stackalloc int[width + 3];
        var weights = stackalloc Vector256<byte>[(width + 3) / 4];
        var (firstColumn, columnCount) = texels.FindColumns(u, _stepRight.U, width, offsets, weights);
        var row = stackalloc byte[columnCount * 4 + 32];
        for (var y = clip.Top; y < clip.Bottom; y++, v += _stepDown.V)
        {
            texels.MixRows(v, firstColumn, columnCount, row);
            var target = (uint*)(picture + (nint)y * rowBytes) + clip.Left;
            for (var x = 0; x < width; x += 4)
                Blend(Texels.MixRow(row, offsets + x, weights[x / 4], channelOrder), tint, target + x, width - x);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void DrawTurned(byte* picture, int rowBytes, SKRectI clip)
    {
        var (texels, channelOrder, tint, isShrunk) = (_texels, _channelOrder, _tint, _isShrunk);
        var ((rightU, rightV), (downU, downV)) = (_stepRight, _stepDown);
        for (var y = clip.Top; y < clip.Bottom; y++)
        {
            var (first, end) = _corners.ColumnsOf(y);
            (first, end) = (Math.Max(first, clip.Left), Math.Min(end, clip.Right));
            var target = (uint*)(picture + (nint)y * rowBytes);
            var (startU, startV) = PagePointOf(first, y);
            var u = Vector128.Create(startU) + Vector128.Create(0, 1, 2, 3) * rightU;
            var v = Vector128.Create(startV) + Vector128.Create(0, 1, 2, 3) * rightV;
            for (var x = first; x < end; x += 4, u += Vector128.Create(4 * rightU), v += Vector128.Create(4 * rightV))
            {
                var mixed = texels.Mix(u, v, channelOrder);
                if (isShrunk)
                {
                    mixed = (mixed + texels.Mix(u + Vector128.Create(rightU / 2), v + Vector128.Create(rightV / 2), channelOrder)
                        + texels.Mix(u + Vector128.Create(downU / 2), v + Vector128.Create(downV / 2), channelOrder)
                        + texels.Mix(u + Vector128.Create((rightU + downU) / 2), v + Vector128.Create((rightV + downV) / 2), channelOrder)) >>> 2;
                }
                Blend(mixed, tint, target + x, end - x);
            }
        }
    }

    /// <summary>Where the center of a picture pixel lies on the page, no matter how the picture is split into parts.</summary>
    private (int U, int V) PagePointOf(int column, int row)
    {
        var (x, y) = (column - Bounds.Left, row - Bounds.Top);
        return (_start.U + x * _stepRight.U + y * _stepDown.U, _start.V + x * _stepRight.V + y * _stepDown.V);
    }

    private static (int U, int V) ToFixedPoint(Vector2 point) =>
        (float.ConvertToIntegerNative<int>(point.X * (1 << Texels.FractionBits)), float.ConvertToIntegerNative<int>(point.Y * (1 << Texels.FractionBits)));

    /// <summary>Blends up to four mixed pixels over others.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void Blend(Vector256<ushort> mixed, Vector256<ushort> tint, uint* target, int remaining)
    {
        if (mixed == Vector256<ushort>.Zero)
            return;
        var pixels = Avx2.MultiplyHigh(mixed + Vector256.Create((ushort)(Texels.WeightSum / 2)), tint);
        if (remaining >= 4)
        {
            Over(pixels, Vector128.Load(target)).Store(target);
            return;
        }
        var mask = Vector128.GreaterThan(Vector128.Create(remaining), Vector128.Create(0, 1, 2, 3)).AsUInt32();
        Avx2.MaskStore(target, mask, Over(pixels, Avx2.MaskLoad(target, mask)));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<uint> Over(Vector256<ushort> pixels, Vector128<uint> below)
    {
        var alpha = Avx2.Shuffle(pixels.AsByte(), Vector256.Create(
            (byte)6, 7, 6, 7, 6, 7, 6, 7, 14, 15, 14, 15, 14, 15, 14, 15,
            6, 7, 6, 7, 6, 7, 6, 7, 14, 15, 14, 15, 14, 15, 14, 15)).AsUInt16();
        var sum = (pixels + (Avx2.ConvertToVector256Int16(below.AsByte()).AsUInt16() * (Vector256.Create((ushort)256) - alpha) >>> 8)).AsInt16();
        return Sse2.PackUnsignedSaturate(sum.GetLower(), sum.GetUpper()).AsUInt32();
    }
}
