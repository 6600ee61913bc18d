using SkiaSharp;

namespace Engine.Graphics;

/// <summary>One picture on the graphics card that takes in sprites, side by side in rows, when they are first seen.</summary>
internal sealed class CardSheet(GRRecordingContext card) : IDisposable
{
    private const int Side = 2048;
    private const int Gap = 2;

    private readonly SKSurface _surface = SKSurface.Create(card, budgeted: false, new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Premul))
        ?? throw new InvalidOperationException($"The graphics card has no room for a picture of {Side} × {Side}.");

    private readonly SKPaint _copy = new() { BlendMode = SKBlendMode.Src };
    private readonly List<(SKImage Pixels, SKRectI Place)> _waiting = [];
    private readonly List<(int Top, int Height, int Right)> _rows = [];
    private SKPaint? _paint;
    private int _bottom;

    /// <summary>Whoever has a place here needs another one.</summary>
    public bool IsGone { get; set; }

    /// <summary>Puts pixels down; none where there is no room left.</summary>
    public SKRectI? Take(SKImage pixels)
    {
        var (width, height) = (pixels.Width + Gap, pixels.Height + Gap);
        var row = _rows.FindIndex(row => row.Height >= height && row.Height <= height * 5 / 4 && row.Right + width <= Side);
        if (row < 0 && _bottom + height <= Side)
        {
            row = _rows.Count;
            _rows.Add((_bottom, height, 0));
            _bottom += height;
        }
        if (row < 0)
            row = _rows.FindIndex(row => row.Height >= height && row.Right + width <= Side);
        if (row < 0)
            return null;
        var (top, high, right) = _rows[row];
        _rows[row] = (top, high, right + width);
        var place = SKRectI.Create(right + Gap / 2, top + Gap / 2, pixels.Width, pixels.Height);
        _waiting.Add((pixels, place));
        return place;
    }

    /// <summary>Draws with all that was put down so far.</summary>
    public SKPaint Paint()
    {
        if (_waiting.Count == 0 && _paint is not null)
            return _paint;
        // As long as somebody holds the old look, the card would keep a copy of it.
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

    public void Dispose()
    {
        IsGone = true;
        _waiting.ForEach(static waiting => waiting.Pixels.Dispose());
        _paint?.Dispose();
        _copy.Dispose();
        _surface.Dispose();
    }
}
