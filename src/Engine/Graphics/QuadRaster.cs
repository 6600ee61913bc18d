using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics.X86;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// Draws pieces of pages straight into a picture's memory. Without a graphics card, that is twenty times faster than the
/// canvas's own triangles.
/// </summary>
public sealed class QuadRaster : IDisposable
{
    private readonly Dictionary<SKImage, SKPixmap?> _pages = [];
    private readonly Pieces _own = new();
    private Pieces? _pieces;
    private SKCanvas? _canvas;
    private SKPixmap? _picture;

    public static bool IsSupported => Avx2.IsSupported;

    /// <summary>Whether the canvas draws into memory and its clip is a rectangle.</summary>
    internal bool CanDraw(SKCanvas canvas, SKImage? page)
    {
        if (canvas != _canvas)
        {
            // Anything left by a failed frame belongs to another picture.
            _pieces = null;
            _canvas = canvas;
            _picture = !IsSupported || canvas.Context is not null ? null : canvas is ChangeFinder changes ? changes.Picture : canvas.Surface?.PeekPixels();
        }
        return _picture is not null && canvas.IsClipRect && (page is null || PixelsOf(page) is not null);
    }

    /// <summary>Collects quads, each with four corners, sources and colours; without a page, colours only. <see cref="Finish"/> draws them.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal void Add(SKImage? page, QuadBatch.Fill fill, ReadOnlySpan<SKPoint> corners, ReadOnlySpan<SKPoint> sources, ReadOnlySpan<SKColor> tints)
    {
        var view = _canvas!.TotalMatrix;
        var pixels = page is null ? null : PixelsOf(page);
        var texels = pixels is null ? default : new Texels(pixels);
        var order = fill == QuadBatch.Fill.Silhouette ? Texels.AlphaOnly : pixels is not null && pixels.ColorType != _picture!.ColorType ? Texels.Swapped : Texels.Same;
        for (var at = 0; at < corners.Length; at += 4)
        {
            if (_pieces is { IsFull: true })
                Finish();
            if (_pieces is null)
            {
                _pieces = (_canvas as ChangeFinder)?.TakePieces() ?? _own;
                _pieces.Begin(_picture!);
            }
            var place = new Corners(view, corners[at..]);
            if (pixels is null)
                _pieces.Add(place, tints[at], tints[at + 2]);
            else
                _pieces.Add(place, texels, new SKRect(sources[at].X, sources[at].Y, sources[at + 3].X, sources[at + 3].Y), order, tints[at]);
        }
    }

    /// <summary>Draws what was added.</summary>
    internal void Finish()
    {
        if (_pieces is not null)
            _canvas!.DrawDrawable(_pieces, SKMatrix.Identity);
        _pieces = null;
    }

    /// <summary>Releases all pages.</summary>
    internal void Forget()
    {
        foreach (var pixels in _pages.Values)
            pixels?.Dispose();
        _pages.Clear();
    }

    public void Dispose()
    {
        Forget();
        _own.Dispose();
    }

    private SKPixmap? PixelsOf(SKImage page)
    {
        if (!_pages.TryGetValue(page, out var pixels))
            _pages[page] = pixels = page.PeekPixels();
        return pixels;
    }
}
