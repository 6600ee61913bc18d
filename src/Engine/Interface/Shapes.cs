using System.Numerics;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>A plain rectangle with round corners, for what needs no sprite: scrims, washes, marks.</summary>
public class Box(SKColor color, float radius = 0) : Node
{
    public SKColor Color { get; set; } = color;
    public SKColor BorderColor { get; set; }
    public float Border { get; set; }

    /// <summary>With a second color, the box is a gradient, downwards or to the right.</summary>
    public SKColor? FadesTo { get; set; }

    public bool FadesSideways { get; set; }

    protected override bool IsOpaque => Color.Alpha == byte.MaxValue && radius <= 0 && FadesTo is null or { Alpha: byte.MaxValue };

    protected override void Draw(Painter painter)
    {
        var canvas = painter.CanvasFor(SKRect.Create(Width, Height), HashCode.Combine(Color, radius, FadesTo, FadesSideways, BorderColor, Border));
        var paint = painter.PaintFor(Color);
        if (FadesTo is { } end)
        {
            var from = Color.WithAlpha((byte)(Color.Alpha * painter.Opacity));
            var to = end.WithAlpha((byte)(end.Alpha * painter.Opacity));
            paint.Color = SKColors.White;
            paint.Shader = SKShader.CreateLinearGradient(
                default, FadesSideways ? new SKPoint(Width, 0) : new SKPoint(0, Height), [from, to], SKShaderTileMode.Clamp);
        }
        canvas.DrawRoundRect(0, 0, Width, Height, radius, radius, paint);
        paint.Shader?.Dispose();
        paint.Shader = null;
        if (Border > 0)
            canvas.DrawRoundRect(Border / 2, Border / 2, Width - Border, Height - Border, radius, radius, painter.PaintFor(BorderColor, Border));
    }
}

/// <summary>Drawn by a function of the painter and the node's size.</summary>
public class Drawing(Action<Painter, Vector2> draw) : Node
{
    protected override void Draw(Painter painter) => draw(painter, new Vector2(Width, Height));
}

/// <summary>Draws something that never changes, once per window size. After that the picture is copied, which is much cheaper.</summary>
public class CachedDrawing(Action<SKCanvas, Vector2> draw) : Node
{
    private SKImage? _picture;

    protected override void Draw(Painter painter)
    {
        var canvas = painter.CanvasFor(SKRect.Create(Width, Height), 0);
        var matrix = canvas.TotalMatrix;
        var size = SKRectI.Ceiling(SKRect.Create(Width * matrix.ScaleX, Height * matrix.ScaleY)).Size;
        if (_picture?.Info.Size != size)
        {
            _picture?.Dispose();
            using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height));
            // Without the node's position, which may still be changing.
            surface.Canvas.Scale(matrix.ScaleX, matrix.ScaleY);
            draw(surface.Canvas, new Vector2(Width, Height));
            _picture = surface.Snapshot();
        }
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(_picture, MathF.Round(matrix.TransX), MathF.Round(matrix.TransY), SKSamplingOptions.Default, painter.PaintFor(SKColors.White));
        canvas.Restore();
    }
}

/// <summary>A ring that closes clockwise from the top.</summary>
public class Ring(SKColor color, float thickness) : Node
{
    public SKColor Color { get; set; } = color;

    /// <summary>The part closed, 0 to 1.</summary>
    public float Value { get; set; } = 1;

    protected override void Draw(Painter painter)
    {
        if (!(Value > 0))
            return;
        var canvas = painter.CanvasFor(SKRect.Create(Width, Height), HashCode.Combine(Color, Value));
        var paint = painter.PaintFor(Color, thickness);
        paint.StrokeCap = SKStrokeCap.Butt;
        canvas.DrawArc(SKRect.Create(thickness / 2, thickness / 2, Width - thickness, Height - thickness), -90, 360 * Math.Min(1, Value), false, paint);
        paint.StrokeCap = SKStrokeCap.Round;
    }
}

/// <summary>Covers everything but a round hole; touches get through the hole only.</summary>
public class HoleCover(SKColor color) : Node
{
    /// <summary>The hole's middle on the node.</summary>
    public Vector2 Center { get; set; }

    public float Radius { get; set; }

    protected override void Draw(Painter painter)
    {
        using var outline = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        outline.AddRect(new SKRect(0, 0, Width, Height), SKPathDirection.Clockwise);
        if (Radius > 0)
            outline.AddCircle(Center.X, Center.Y, Radius, SKPathDirection.Clockwise);
        using var path = outline.Detach();
        painter.CanvasFor(SKRect.Create(Width, Height), HashCode.Combine(Center, Radius)).DrawPath(path, painter.PaintFor(color));
    }

    internal override bool Catches(Vector2 point) => IsInside(point) && (BlocksTouch || (point - Center).Length() > Radius);
}
