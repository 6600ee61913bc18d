using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// A glow in the middle of the picture and shade towards its edge, over everything of a lower order. It is a wheel of
/// triangles, because a gradient takes three times as long where the processor draws.
/// </summary>
public sealed class VignetteView : View
{
    private const int Spokes = 64;

    private static readonly ushort[] Triangles = [.. Ring(0), .. Ring(2), .. Ring(3)];

    private readonly SKPaint _paint = new();
    private readonly SKPoint[] _corners = new SKPoint[5 * Spokes];
    private readonly SKColor[] _colours = new SKColor[5 * Spokes];
    private (SKColor, SKColor, float, float, float) _painted;

    public SKColor Glow { get; set; }
    public SKColor Shade { get; set; }

    /// <summary>Where the glow ends and the shade begins, in canvas units from the middle.</summary>
    public float GlowRadius { get; set; } = 480;

    /// <summary>Where the shade is complete.</summary>
    public float ShadeRadius { get; set; } = 1150;

    internal override bool LiesOnGround => true;

    internal override void Draw(ScenePainter painter)
    {
        if (_painted != (Glow, Shade, GlowRadius, ShadeRadius, Opacity))
            Prepare();
        painter.Flush();
        painter.Canvas.DrawVertices(SKVertexMode.Triangles, _corners, null, _colours, SKBlendMode.Dst, Triangles, _paint);
    }

    protected override void Destroyed() => _paint.Dispose();

    /// <summary>The triangles between one circle of corners and the next.</summary>
    private static IEnumerable<ushort> Ring(int circle)
    {
        for (var spoke = 0; spoke < Spokes; spoke++)
        {
            var (from, to) = (circle * Spokes + spoke, circle * Spokes + (spoke + 1) % Spokes);
            foreach (var corner in (int[])[from, to, from + Spokes, from + Spokes, to, to + Spokes])
                yield return (ushort)corner;
        }
    }

    private void Prepare()
    {
        _painted = (Glow, Shade, GlowRadius, ShadeRadius, Opacity);
        PutCircle(0, 0, Glow, 1);
        PutCircle(1, GlowRadius, Glow, 0);
        PutCircle(2, GlowRadius, Shade, 0);
        PutCircle(3, ShadeRadius, Shade, 1);
        PutCircle(4, Camera.Canvas.Length() + ShadeRadius, Shade, 1);
    }

    private void PutCircle(int circle, float radius, SKColor colour, float strength)
    {
        for (var spoke = 0; spoke < Spokes; spoke++)
        {
            var (sin, cos) = MathF.SinCos(spoke * MathF.Tau / Spokes);
            _corners[circle * Spokes + spoke] = new SKPoint(Camera.Canvas.X / 2 + radius * cos, Camera.Canvas.Y / 2 + radius * sin);
            _colours[circle * Spokes + spoke] = colour.WithAlpha((byte)(colour.Alpha * Math.Clamp(Opacity, 0, 1) * strength));
        }
    }
}
