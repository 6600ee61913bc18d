using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// A picture that lies on an atlas page. <see cref="Size"/> and <see cref="Slice"/> are in units of the reference canvas,
/// <see cref="Source"/> in pixels of the page.
/// </summary>
/// <param name="Slice">The corners that keep their size when a frame is stretched; all 0 for ordinary sprites.</param>
public sealed record Sprite(string Name, SKImage Page, SKRect Source, Vector2 Size, Insets Slice = default)
{
    /// <summary>The point around which it turns and by which it is put into the world: the middle, or where a fighter stands.</summary>
    public Vector2 Pivot { get; init; } = Size / 2;

    /// <summary>Its shape in white with a narrow border, on the same page, so that outlines and flashes cost one more piece.</summary>
    public Sprite? Silhouette { get; init; }

    /// <summary>None where the picture was drawn by the program itself.</summary>
    internal Cell? Cell { get; init; }

    public bool IsFrame => Slice != default;
}
