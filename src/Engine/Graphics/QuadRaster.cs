using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// Draws pieces of pages straight into the memory of a picture. Where no graphics card helps, that takes a twentieth of
/// the time of the canvas's own triangles.
/// </summary>
public sealed unsafe class QuadRaster : IDisposable
{
    /// <summary>Fewer pixels aren't worth other threads.</summary>
    private const int Much = 150_000;

    /// <summary>Rows that one thread draws at a time.</summary>
    private const int Band = 64;

    private static readonly Vector256<byte> Same = Texels.Order(0, 1, 2, 3), Swapped = Texels.Order(2, 1, 0, 3), AlphaOnly = Texels.Order(3, 3, 3, 3);

    private readonly Dictionary<SKImage, SKPixmap?> _pages = [];
    private readonly Action<int> _drawBand;
    private SKCanvas? _canvas;
    private SKPixmap? _picture;
    private SKRectI _clip;
    private Piece[] _pieces = new Piece[64];
    private uint[] _colours = [];
    private int _count;
    private long _pixels;

    public QuadRaster() => _drawBand = DrawBand;

    public static bool IsSupported => Avx2.IsSupported;

    /// <summary>Whether the canvas lies in memory and is cut by nothing but a rectangle.</summary>
    internal bool CanDraw(SKCanvas canvas, SKImage? page)
    {
        if (canvas != _canvas)
        {
            _canvas = canvas;
            _picture?.Dispose();
            _picture = IsSupported && canvas.Context is null ? canvas.Surface?.PeekPixels() : null;
        }
        return _picture is not null && canvas.IsClipRect && (page is null || PixelsOf(page) is not null);
    }

    /// <summary>Takes pieces with four corners, places on the page and colours each; without a page the colours alone. They are drawn by <see cref="Finish"/>.</summary>
    internal void Add(SKImage? page, QuadBatch.Fill fill, ReadOnlySpan<SKPoint> corners, ReadOnlySpan<SKPoint> sources, ReadOnlySpan<SKColor> tints)
    {
        if (_count == 0)
            _clip = _canvas!.DeviceClipBounds;
        var view = _canvas!.TotalMatrix;
        var all = _count + corners.Length / 4;
        if (_pieces.Length < all)
            Array.Resize(ref _pieces, all * 2);
        // Ribbons that wait still look at their colours.
        if (page is null && _colours.Length < all * 4)
        {
            Finish();
            all = corners.Length / 4;
            _colours = GC.AllocateArray<uint>(all * 8, pinned: true);
        }
        var texels = page is null ? default : new Texels(PixelsOf(page)!);
        var order = OrderOf(fill, page is not null && PixelsOf(page)!.ColorType != _picture!.ColorType);
        for (var at = 0; _count < all; _count++, at += 4)
        {
            var place = new Corners(view, corners[at..]);
            _pieces[_count] = page is null
                ? new Piece(place, Ribbon(_count * 4, tints[at], tints[at + 2]), new SKRect(0.5f, 0.5f, 1.5f, 1.5f), order, TintOf(SKColors.White))
                : new Piece(place, texels, new SKRect(sources[at].X, sources[at].Y, sources[at + 3].X, sources[at + 3].Y), order, TintOf(tints[at]));
            var seen = SKRectI.Intersect(_pieces[_count].Box, _clip);
            _pixels += seen.Width * seen.Height;
        }
    }

    /// <summary>Draws what was taken.</summary>
    internal void Finish()
    {
        if (_count == 0)
            return;
        if (_pixels < Much)
            DrawRows(_clip);
        else
            Parallel.For(_clip.Top / Band, (_clip.Bottom + Band - 1) / Band, _drawBand);
        (_count, _pixels) = (0, 0);
    }

    /// <summary>Lets go of all pages.</summary>
    internal void Forget()
    {
        foreach (var pixels in _pages.Values)
            pixels?.Dispose();
        _pages.Clear();
    }

    public void Dispose()
    {
        Forget();
        _picture?.Dispose();
    }

    private SKPixmap? PixelsOf(SKImage page)
    {
        if (!_pages.TryGetValue(page, out var pixels))
            _pages[page] = pixels = page.PeekPixels();
        return pixels;
    }

    private void DrawBand(int band) => DrawRows(_clip with { Top = Math.Max(_clip.Top, band * Band), Bottom = Math.Min(_clip.Bottom, (band + 1) * Band) });

    private void DrawRows(SKRectI clip)
    {
        var (first, rowBytes) = (_picture!.GetPixels(), _picture.RowBytes);
        foreach (ref readonly var piece in _pieces.AsSpan(0, _count))
            piece.Draw((byte*)first, rowBytes, clip);
    }

    /// <summary>A picture of two colours, one above the other, that is spread over a ribbon's length.</summary>
    private Texels Ribbon(int at, SKColor start, SKColor end)
    {
        _colours[at] = _colours[at + 1] = Premultiplied(start);
        _colours[at + 2] = _colours[at + 3] = Premultiplied(end);
        fixed (uint* first = &_colours[at])
            return new Texels((byte*)first, 2 * sizeof(uint), 2, 2);
    }

    private uint Premultiplied(SKColor colour)
    {
        var (red, green, blue) = (Part(colour.Red), Part(colour.Green), Part(colour.Blue));
        return (uint)colour.Alpha << 24 | green << 8 | (_picture!.ColorType == SKColorType.Bgra8888 ? red << 16 | blue : blue << 16 | red);

        uint Part(byte part) => (uint)(part * colour.Alpha + 127) / 255;
    }

    private Vector256<ushort> TintOf(SKColor colour)
    {
        var parts = Vector128.WidenLower(Vector128.CreateScalar(Premultiplied(colour)).AsByte());
        return Vector256.Create((parts + (parts >>> 7)).AsUInt64().ToScalar()).AsUInt16() * (65536 / 256 / Texels.Whole);
    }

    /// <summary>A silhouette has its alpha everywhere.</summary>
    private static Vector256<byte> OrderOf(QuadBatch.Fill fill, bool isSwapped) =>
        fill == QuadBatch.Fill.Silhouette ? AlphaOnly : isSwapped ? Swapped : Same;
}
