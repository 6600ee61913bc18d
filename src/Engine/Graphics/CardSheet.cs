using SkiaSharp;

namespace Engine.Graphics;

/// <summary>A texture on the graphics card. Sprites are packed into it in rows when they are first seen.</summary>
internal sealed class CardSheet(GRRecordingContext card, int height) : IDisposable
{
    private const int Width = 1024;
    private const int Gap = 2;
    private const int Step = 16;

    private readonly SKSurface _surface = SKSurface.Create(card, budgeted: false, new SKImageInfo(Width, height, SKColorType.Rgba8888, SKAlphaType.Premul))
        ?? throw new InvalidOperationException($"The graphics card has no room for a texture of {Width} × {height}.");

    private readonly SKPaint _copy = new() { BlendMode = SKBlendMode.Src };
    private readonly List<(SKImage Pixels, SKRectI Place)> _waiting = [];
    private readonly List<(int Top, int Height, int Right)> _rows = [];
    private SKPaint? _paint;
    private int _bottom;

    public int Height => height;

    /// <summary>Places from an earlier edition are no longer valid.</summary>
    public int Edition { get; private set; }

    /// <summary>Adds the pixels to the sheet; null if it is full.</summary>
    public CardPlace? Take(SKImage pixels)
    {
        var (wide, high) = (pixels.Width + Gap, pixels.Height + Gap);
        var row = _rows.FindIndex(row => row.Height >= high && row.Height <= high * 3 / 2 && row.Right + wide <= Width);
        // Slightly higher rows fit more sprites.
        var room = (high / Step + 1) * Step;
        if (row < 0 && _bottom + room <= height)
        {
            row = _rows.Count;
            _rows.Add((_bottom, room, 0));
            _bottom += room;
        }
        if (row < 0)
            row = _rows.FindIndex(row => row.Height >= high && row.Right + wide <= Width);
        if (row < 0)
            return null;
        var (top, most, right) = _rows[row];
        _rows[row] = (top, most, right + wide);
        var place = SKRectI.Create(right + Gap / 2, top + Gap / 2, pixels.Width, pixels.Height);
        _waiting.Add((pixels, place));
        return new CardPlace(this, place);
    }

    /// <summary>The paint for all sprites packed so far.</summary>
    public SKPaint Paint()
    {
        if (_waiting.Count == 0 && _paint is not null)
            return _paint;
        // Drawing on the surface while its old snapshot is alive would copy it.
        _paint?.Dispose();
        foreach (var (pixels, place) in _waiting)
        {
            _surface.Canvas.Save();
            _surface.Canvas.ClipRect(SKRect.Inflate(place, Gap / 2, Gap / 2));
            _surface.Canvas.Clear();
            _surface.Canvas.DrawImage(pixels, place.Left, place.Top, SKSamplingOptions.Default, _copy);
            _surface.Canvas.Restore();
            pixels.Dispose();
        }
        _waiting.Clear();
        using var picture = _surface.Snapshot();
        using var shader = picture.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));
        return _paint = new SKPaint { Shader = shader };
    }

    /// <summary>Makes room for other sprites.</summary>
    public void Clear()
    {
        Edition++;
        _rows.Clear();
        _bottom = 0;
    }

    public void Dispose()
    {
        Clear();
        _waiting.ForEach(static waiting => waiting.Pixels.Dispose());
        _paint?.Dispose();
        _copy.Dispose();
        _surface.Dispose();
    }
}
