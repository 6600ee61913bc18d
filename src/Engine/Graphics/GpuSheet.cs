using SkiaSharp;

namespace Engine.Graphics;

/// <summary>A texture on the graphics card. Sprites are packed into it in rows when they are first seen.</summary>
internal sealed class GpuSheet(GRRecordingContext gpu) : IDisposable
{
    /// <summary>In width and height; old graphics cards don't have larger textures.</summary>
    private const int Size = 2048;

    private const int Gap = 2;
    private const int RowHeightStep = 16;

    private readonly SKSurface _surface = SKSurface.Create(gpu, budgeted: false, new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul))
        ?? throw new InvalidOperationException($"The graphics card has no room for a texture of {Size} × {Size}.");

    private readonly SKPaint _copyPaint = new() { BlendMode = SKBlendMode.Src };
    private readonly List<(SKImage Pixels, SKRectI Bounds)> _uploads = [];
    private readonly List<(int Top, int Height, int Right)> _rows = [];
    private SKPaint? _paint;
    private int _bottom;

    /// <summary>Regions from an earlier generation are no longer valid.</summary>
    public int Generation { get; private set; }

    /// <summary>Adds the pixels to the sheet; null if it is full.</summary>
    public GpuRegion? TryAdd(SKImage pixels)
    {
        var (paddedWidth, paddedHeight) = (pixels.Width + Gap, pixels.Height + Gap);
        var row = _rows.FindIndex(row => row.Height >= paddedHeight && row.Height <= paddedHeight * 3 / 2 && row.Right + paddedWidth <= Size);
        // Slightly higher rows fit more sprites.
        var newRowHeight = (paddedHeight / RowHeightStep + 1) * RowHeightStep;
        if (row < 0 && _bottom + newRowHeight <= Size)
        {
            row = _rows.Count;
            _rows.Add((_bottom, newRowHeight, 0));
            _bottom += newRowHeight;
        }
        if (row < 0)
            row = _rows.FindIndex(row => row.Height >= paddedHeight && row.Right + paddedWidth <= Size);
        if (row < 0)
            return null;
        var (top, rowHeight, right) = _rows[row];
        _rows[row] = (top, rowHeight, right + paddedWidth);
        var bounds = SKRectI.Create(right + Gap / 2, top + Gap / 2, pixels.Width, pixels.Height);
        _uploads.Add((pixels, bounds));
        return new GpuRegion(this, bounds);
    }

    /// <summary>The paint for all sprites packed so far.</summary>
    public SKPaint GetPaint()
    {
        if (_uploads.Count == 0 && _paint is not null)
            return _paint;
        // Drawing on the surface while its old snapshot is alive would copy it.
        _paint?.Dispose();
        foreach (var (pixels, bounds) in _uploads)
        {
            _surface.Canvas.Save();
            _surface.Canvas.ClipRect(SKRect.Inflate(bounds, Gap / 2, Gap / 2));
            _surface.Canvas.Clear();
            _surface.Canvas.DrawImage(pixels, bounds.Left, bounds.Top, SKSamplingOptions.Default, _copyPaint);
            _surface.Canvas.Restore();
            pixels.Dispose();
        }
        _uploads.Clear();
        using var snapshot = _surface.Snapshot();
        using var shader = snapshot.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));
        return _paint = new SKPaint { Shader = shader };
    }

    /// <summary>Makes room for other sprites.</summary>
    public void Clear()
    {
        Generation++;
        _rows.Clear();
        _bottom = 0;
    }

    public void Dispose()
    {
        Clear();
        _uploads.ForEach(static upload => upload.Pixels.Dispose());
        _paint?.Dispose();
        _copyPaint.Dispose();
        _surface.Dispose();
    }
}
