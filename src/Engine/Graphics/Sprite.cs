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
    /// <summary>The point that it turns around and is placed by: the middle, or a fighter's feet.</summary>
    public Vector2 Pivot { get; init; } = Size / 2;

    /// <summary>Its white shape with a narrow border, on the same page, so that an outline or a flash costs one quad.</summary>
    public Sprite? Silhouette { get; init; }

    /// <summary>Null for pictures drawn at runtime.</summary>
    internal SpritePixels? Pixels { get; init; }

    public bool IsFrame => Slice != default;
}
