using SkiaSharp;

namespace Engine.Text;

public enum TextAlign { Left, Center, Right }

/// <summary>How a text looks.</summary>
/// <param name="IsHeavy">Whether the font weight is black, for words that stand alone, or else bold, for running text.</param>
/// <param name="Outline">Width of the line behind the letters, as a fraction of the size; 0 for none.</param>
public readonly record struct TextStyle(float Size, SKColor Color, bool IsHeavy = true, float Outline = 0)
{
    /// <summary>The outline color of letters and drawings.</summary>
    public static readonly SKColor Ink = new(0x23, 0x16, 0x2E);

    /// <summary>From line to line, as a multiple of the size.</summary>
    public float LineHeight { get; init; } = 1.34f;
}
