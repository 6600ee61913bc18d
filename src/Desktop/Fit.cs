using System.Numerics;
using Engine.Graphics;
using SkiaSharp;

namespace Quorvane.Desktop;

/// <summary>Fits the canvas into a window of another shape: whole, as large as possible, centered.</summary>
internal readonly record struct Fit(float Scale, Vector2 Corner)
{
    public SKMatrix Matrix => SKMatrix.CreateScaleTranslation(Scale, Scale, Corner.X, Corner.Y);

    public static Fit To(int width, int height)
    {
        var scale = Math.Min(width / Camera.Canvas.X, height / Camera.Canvas.Y);
        return new Fit(scale, (new Vector2(width, height) - Camera.Canvas * scale) / 2);
    }

    public Vector2 ToCanvas(Vector2 pixel) => (pixel - Corner) / Scale;

    public Vector2 ToPixel(Vector2 point) => point * Scale + Corner;
}
