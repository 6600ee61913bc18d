using Engine.Graphics;
using Quorvane.Ui;
using SkiaSharp;

namespace Quorvane.Desktop;

/// <summary>A plain wall beside the canvas, for wider windows. It is painted once per size.</summary>
internal sealed class SideWalls : IDisposable
{
    /// <summary>Wall color at the window's edges.</summary>
    public static readonly SKColor EdgeColor = Palette.Scrim.WithAlpha(255);

    private const int MinWidth = 12;

    /// <summary>Spacing of the lozenges, in canvas units.</summary>
    private const float ColumnWidth = 160;
    private const float RowHeight = 240;

    private static readonly SKColor LozengeColor = new(0x0AFFFFFF);

    private (int Width, int Height) _size;
    private SKImage? _wall;

    public void Draw(SKCanvas canvas, Viewport viewport, int width, int height)
    {
        var size = (Width: (int)MathF.Ceiling(viewport.Offset.X), height);
        if (size.Width < MinWidth)
            return;
        if (size != _size)
        {
            Dispose();
            (_size, _wall) = (size, Paint(size.Width, height, viewport.Scale));
        }
        canvas.DrawImage(_wall, 0, 0, SKSamplingOptions.Default);
        canvas.Save();
        canvas.Translate(width, 0);
        canvas.Scale(-1, 1);
        canvas.DrawImage(_wall, 0, 0, SKSamplingOptions.Default);
        canvas.Restore();
    }

    public void Dispose() => _wall?.Dispose();

    /// <summary>The left wall; its right edge is at the canvas.</summary>
    private static SKImage Paint(int width, int height, float scale)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        using var paint = new SKPaint { IsAntialias = true };
        using (paint.Shader = SKShader.CreateLinearGradient(default, new SKPoint(width, 0), [EdgeColor, Palette.Well], SKShaderTileMode.Clamp))
            canvas.DrawPaint(paint);
        paint.Shader = null;
        canvas.Translate(width, 0);
        canvas.Scale(scale);
        paint.Color = LozengeColor;
        for (var row = 0; row * RowHeight / 2 < Camera.Canvas.Y + RowHeight; row++)
        {
            for (var x = -ColumnWidth * (row % 2 == 0 ? 0.5f : 0); x > -width / scale - ColumnWidth; x -= ColumnWidth)
                DrawLozenge(canvas, paint, x, row * RowHeight / 2, 0.46f * ColumnWidth, 0.46f * RowHeight);
        }
        paint.Color = Palette.Ink;
        canvas.DrawRect(-18, 0, 18, Camera.Canvas.Y, paint);
        paint.Color = Palette.Rim;
        canvas.DrawRect(-12, 0, 6, Camera.Canvas.Y, paint);
        return surface.Snapshot();
    }

    private static void DrawLozenge(SKCanvas canvas, SKPaint paint, float x, float y, float halfWidth, float halfHeight)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(x, y - halfHeight);
        outline.LineTo(x + halfWidth, y);
        outline.LineTo(x, y + halfHeight);
        outline.LineTo(x - halfWidth, y);
        outline.Close();
        using var lozenge = outline.Detach();
        canvas.DrawPath(lozenge, paint);
    }
}
