using System.Numerics;
using Engine.Graphics;
using SkiaSharp;

namespace Quorvane.Desktop;

/// <summary>Where the canvas lies in a window of another shape: whole, as large as possible, centered.</summary>
internal readonly record struct Viewport(float Scale, Vector2 Offset)
{
    public SKMatrix Matrix => SKMatrix.CreateScaleTranslation(Scale, Scale, Offset.X, Offset.Y);

    public static Viewport For(int width, int height)
    {
        var scale = Math.Min(width / Camera.Canvas.X, height / Camera.Canvas.Y);
        return new Viewport(scale, (new Vector2(width, height) - Camera.Canvas * scale) / 2);
    }

    public Vector2 ToCanvas(Vector2 pixel) => (pixel - Offset) / Scale;

    public Vector2 ToPixel(Vector2 point) => point * Scale + Offset;
}
