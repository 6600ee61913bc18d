using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics.X86;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// Draws quads straight into a picture's memory. Without a graphics card, that is twenty times faster than the
/// canvas's own triangles.
/// </summary>
public sealed class QuadRaster : IDisposable
{
    private readonly Dictionary<SKImage, SKPixmap?> _pages = [];
    private readonly PictureQuads _ownDrawable = new();
    private PictureQuads? _drawable;
    private SKCanvas? _canvas;
    private SKPixmap? _picture;

    public static bool IsSupported => Avx2.IsSupported;

    /// <summary>Whether the canvas draws into memory and its clip is a rectangle.</summary>
    internal bool CanDraw(SKCanvas canvas, SKImage? page)
    {
        if (canvas != _canvas)
        {
            // Anything left by a failed frame belongs to another picture.
            _drawable = null;
            _canvas = canvas;
            _picture = !IsSupported || canvas.Context is not null ? null : canvas is ChangeFinder finder ? finder.Picture : canvas.Surface?.PeekPixels();
        }
        return _picture is not null && canvas.IsClipRect && (page is null || PixelsOf(page) is not null);
    }

    /// <summary>Collects quads, each with four corners, sources and colors; without a page, colors only. <see cref="Flush"/> draws them.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal void Add(SKImage? page, QuadBatch.Fill fill, ReadOnlySpan<SKPoint> corners, ReadOnlySpan<SKPoint> sources, ReadOnlySpan<SKColor> tints)
    {
        var matrix = _canvas!.TotalMatrix;
        var pixels = page is null ? null : PixelsOf(page);
        var texels = pixels is null ? default : new Texels(pixels);
        var channelOrder = fill == QuadBatch.Fill.Silhouette ? Texels.AlphaOnly
            : pixels is not null && pixels.ColorType != _picture!.ColorType ? Texels.Swapped
            : Texels.Same;
        for (var start = 0; start < corners.Length; start += 4)
        {
            if (_drawable is { IsFull: true })
                Flush();
            if (_drawable is null)
            {
                _drawable = (_canvas as ChangeFinder)?.RentDrawable() ?? _ownDrawable;
                _drawable.Begin(_picture!);
            }
            var quadCorners = new Corners(matrix, corners[start..]);
            if (pixels is null)
                _drawable.Add(quadCorners, tints[start], tints[start + 2]);
            else
                _drawable.Add(quadCorners, texels,
                    new SKRect(sources[start].X, sources[start].Y, sources[start + 3].X, sources[start + 3].Y), channelOrder, tints[start]);
        }
    }

    /// <summary>Draws what was added.</summary>
    internal void Flush()
    {
        if (_drawable is not null)
            _canvas!.DrawDrawable(_drawable, SKMatrix.Identity);
        _drawable = null;
    }

    internal void ReleasePages()
    {
        foreach (var pixels in _pages.Values)
            pixels?.Dispose();
        _pages.Clear();
    }

    public void Dispose()
    {
        ReleasePages();
        _ownDrawable.Dispose();
    }

    private SKPixmap? PixelsOf(SKImage page)
    {
        if (!_pages.TryGetValue(page, out var pixels))
            _pages[page] = pixels = page.PeekPixels();
        return pixels;
    }
}
