using SkiaSharp;

namespace Engine.Graphics;

/// <summary>A glow in the middle of the picture and shade towards its edge, over everything of a lower order.</summary>
public sealed class VignetteView : View
{
    /// <summary>Too blurry to lose detail at a lower resolution.</summary>
    private const float PictureScale = 0.125f;

    /// <summary>Where the glow ends and the shade begins, in canvas units from the middle.</summary>
    private const float GlowRadius = 480;

    /// <summary>Where the shade is complete.</summary>
    private const float ShadeRadius = 1150;

    private (SKColor, SKColor, float) _painted;
    private SKImage? _picture;

    public SKColor Glow { get; set; }
    public SKColor Shade { get; set; }

    internal override bool LiesOnGround => true;

    internal override void Draw(ScenePainter painter)
    {
        if (_painted != (Glow, Shade, Opacity))
            Paint();
        painter.Add(_picture!, SKRect.Create(Camera.Canvas.X, Camera.Canvas.Y));
    }

    protected override void Destroyed() => _picture?.Dispose();

    private void Paint()
    {
        _painted = (Glow, Shade, Opacity);
        const float glowEnd = GlowRadius / ShadeRadius;
        using var shader = SKShader.CreateRadialGradient(new SKPoint(Camera.Canvas.X / 2, Camera.Canvas.Y / 2), ShadeRadius,
            [ScenePainter.Fade(Glow, Opacity), Glow.WithAlpha(0), Shade.WithAlpha(0), ScenePainter.Fade(Shade, Opacity)],
            [0, glowEnd, glowEnd, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        using var surface = SKSurface.Create(new SKImageInfo((int)(Camera.Canvas.X * PictureScale), (int)(Camera.Canvas.Y * PictureScale)));
        surface.Canvas.Scale(PictureScale);
        surface.Canvas.DrawPaint(paint);
        _picture?.Dispose();
        _picture = surface.Snapshot();
    }
}
