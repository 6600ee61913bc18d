using SkiaSharp;

namespace Engine.Graphics;

/// <summary>A glow in the middle of the picture and shade towards its edge, over everything of a lower order.</summary>
public sealed class VignetteView : View
{
    private SKPaint? _paint;
    private (SKColor, SKColor, float, float) _painted;

    public SKColor Glow { get; set; }
    public SKColor Shade { get; set; }

    /// <summary>Where the glow ends and the shade begins, in canvas units from the middle.</summary>
    public float GlowRadius { get; set; } = 480;

    /// <summary>Where the shade is complete.</summary>
    public float ShadeRadius { get; set; } = 1150;

    internal override bool LiesOnGround => true;

    internal override void Draw(ScenePainter painter)
    {
        if (_painted != (Glow, Shade, GlowRadius, ShadeRadius))
            Prepare();
        painter.Flush();
        _paint!.Color = SKColors.White.WithAlpha((byte)(255 * Math.Clamp(Opacity, 0, 1)));
        painter.Canvas.DrawPaint(_paint);
    }

    protected override void Destroyed() => _paint?.Dispose();

    private void Prepare()
    {
        _painted = (Glow, Shade, GlowRadius, ShadeRadius);
        var middle = new SKPoint(Camera.Canvas.X / 2, Camera.Canvas.Y / 2);
        using var shader = SKShader.CreateRadialGradient(
            middle, ShadeRadius, [Glow, Glow.WithAlpha(0), Shade.WithAlpha(0), Shade], [0, GlowRadius / ShadeRadius, GlowRadius / ShadeRadius, 1], SKShaderTileMode.Clamp);
        _paint ??= new SKPaint();
        _paint.Shader = shader;
    }
}
