using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>A piece of a page on its way onto a picture.</summary>
internal readonly unsafe struct Piece
{
    /// <summary>A pixel that covers more than that many of the page's in each direction is mixed from four places.</summary>
    private const float Small = 2;

    private readonly Corners _corners;
    private readonly Texels _texels;
    private readonly Vector2 _origin, _right, _down;
    private readonly Vector256<byte> _order;
    private readonly Vector256<ushort> _tint;
    private readonly bool _isSmall;

    /// <param name="order">Which parts of the page's pixels become those of the picture's.</param>
    /// <param name="tint">What each part is multiplied with, 256 being all of it.</param>
    public Piece(in Corners corners, in Texels texels, in SKRect source, Vector256<byte> order, Vector256<ushort> tint)
    {
        (_corners, _texels, _order, _tint) = (corners, texels, order, tint);
        var (across, down, size) = (corners.Across, corners.Down, new Vector2(source.Width, source.Height));
        var area = across.X * down.Y - across.Y * down.X;
        if (area == 0)
            return;
        Box = corners.Box;
        _right = new Vector2(down.Y, -across.Y) * size / area;
        _down = new Vector2(-down.X, across.X) * size / area;
        _isSmall = MathF.Abs(size.X * size.Y / area) > Small * Small;
        _origin = new Vector2(source.MidX - 0.5f, source.MidY - 0.5f) - corners.Middle.X * _right - corners.Middle.Y * _down;
        if (_isSmall)
            _origin -= (_right + _down) / 4;
    }

    /// <summary>The pixels that it may cover.</summary>
    public SKRectI Box { get; }

    /// <summary>Lays what lies in the clip over what the picture shows there.</summary>
    public void Draw(byte* picture, int rowBytes, SKRectI clip)
    {
        if (!clip.IntersectsWith(Box))
            return;
        clip.Intersect(Box);
        if (_corners.IsUpright)
        {
            Fill(picture, rowBytes, clip);
            return;
        }
        for (var row = clip.Top; row < clip.Bottom; row++)
        {
            var (first, end) = _corners.ColumnsOf(row);
            Fill(picture, rowBytes, new SKRectI(Math.Max(first, clip.Left), row, Math.Min(end, clip.Right), row + 1));
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Fill(byte* picture, int rowBytes, SKRectI place)
    {
        var (texels, order, tint, isSmall) = (_texels, _order, _tint, _isSmall);
        var start = _origin + (place.Left + 0.5f) * _right + (place.Top + 0.5f) * _down;
        var (rightU, rightV, downU, downV) = (Fixed(_right.X), Fixed(_right.Y), Fixed(_down.X), Fixed(_down.Y));
        var rowU = Vector128.Create(Fixed(start.X)) + Vector128.Create(0, 1, 2, 3) * rightU;
        var rowV = Vector128.Create(Fixed(start.Y)) + Vector128.Create(0, 1, 2, 3) * rightV;
        var rest = stackalloc uint[4];
        for (var y = place.Top; y < place.Bottom; y++, rowU += Vector128.Create(downU), rowV += Vector128.Create(downV))
        {
            var there = (uint*)(picture + (nint)y * rowBytes) + place.Left;
            var (u, v) = (rowU, rowV);
            for (var count = place.Width; count > 0; count -= 4, there += 4, u += Vector128.Create(4 * rightU), v += Vector128.Create(4 * rightV))
            {
                var mixed = texels.Mix(u, v);
                if (isSmall)
                {
                    mixed = (mixed + texels.Mix(u + Vector128.Create(rightU / 2), v + Vector128.Create(rightV / 2))
                        + texels.Mix(u + Vector128.Create(downU / 2), v + Vector128.Create(downV / 2))
                        + texels.Mix(u + Vector128.Create((rightU + downU) / 2), v + Vector128.Create((rightV + downV) / 2))) >>> 2;
                }
                if (mixed == Vector256<ushort>.Zero)
                    continue;
                mixed = Avx2.Shuffle(mixed.AsByte(), order).AsUInt16() * tint >>> 8;
                var four = Vector128.Shuffle(Sse2.PackUnsignedSaturate(mixed.GetLower().AsInt16(), mixed.GetUpper().AsInt16()).AsUInt32(), Vector128.Create(0u, 2, 1, 3));
                if (count >= 4)
                {
                    Over(four, there);
                    continue;
                }
                for (var i = 0; i < count; i++)
                    rest[i] = there[i];
                Over(four, rest);
                for (var i = 0; i < count; i++)
                    there[i] = rest[i];
            }
        }
    }

    private static int Fixed(float number) => (int)(number * (1 << Texels.Digits));

    /// <summary>Lays four pixels over others.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void Over(Vector128<uint> pixels, uint* there)
    {
        var alpha = pixels >>> 24;
        if (alpha != Vector128.Create(255u))
        {
            var left = Vector128.Create(256u) - alpha;
            var lefts = (left | left << 16).AsUInt16();
            var old = Vector128.Load(there).AsUInt16();
            var even = (old & Vector128.Create((ushort)0xFF)) * lefts >>> 8;
            var odd = (old >>> 8) * lefts & Vector128.Create((ushort)0xFF00);
            pixels = Vector128.AddSaturate(pixels.AsByte(), (even | odd).AsByte()).AsUInt32();
        }
        pixels.Store(there);
    }
}
