using System.Numerics;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>A value from empty to full, as a bar in a frame.</summary>
public class Bar(string background, string fill, SKColor color) : Node
{
    /// <summary>How far the fill lies inside its frame.</summary>
    private const float Inset = 5;

    public SKColor Color { get; set; } = color;

    /// <summary>The part filled, 0 to 1.</summary>
    public float Value { get; set; }

    /// <summary>A second, longer fill behind the first, such as a shield or what was just lost.</summary>
    public float BehindValue { get; set; }

    public SKColor BehindColor { get; set; }

    protected override void Draw(Painter painter)
    {
        painter.Draw(background, new SKRect(0, 0, Width, Height), SKColors.White);
        DrawFill(painter, BehindValue, BehindColor);
        DrawFill(painter, Value, Color);
    }

    protected override Vector2 MeasureContent(float maxWidth) => new(float.IsFinite(maxWidth) ? maxWidth : 200, 48);

    private void DrawFill(Painter painter, float value, SKColor tint)
    {
        if (!(value > 0) || tint.Alpha == 0)
            return;
        var height = Height - 2 * Inset;
        var width = Math.Max(height, (Width - 2 * Inset) * Math.Min(1, value));
        painter.Draw(fill, SKRect.Create(Inset, Inset, width, height), tint);
    }
}
