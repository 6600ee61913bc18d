using System.Numerics;
using Engine.Graphics;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>Chainable methods that place, show and style a node while a screen is being built.</summary>
public static class NodeExtensions
{
    /// <summary>Puts the top left corner there on the parent; in a row or column, shifts the node by that.</summary>
    public static T At<T>(this T node, float x, float y) where T : Node
    {
        node.Position = new Vector2(x, y);
        return node;
    }

    public static T At<T>(this T node, float x, float y, float width, float height) where T : Node =>
        node.At(x, y).Sized(width, height);

    /// <summary>Puts the center there on the parent.</summary>
    public static T CenterAt<T>(this T node, float x, float y) where T : Node
    {
        node.Pivot = new Vector2(0.5f);
        return node.At(x, y);
    }

    /// <summary>Ties the node to a point of the parent, such as (1, 0) for the top right, that far inwards.</summary>
    public static T Pinned<T>(this T node, float anchorX, float anchorY, float insetX = 0, float insetY = 0) where T : Node
    {
        node.IsFloating = true;
        node.AnchorMin = node.AnchorMax = node.Pivot = new Vector2(anchorX, anchorY);
        return node.At(anchorX > 0.5f ? -insetX : insetX, anchorY > 0.5f ? -insetY : insetY);
    }

    /// <summary>In the middle of the parent.</summary>
    public static T Centered<T>(this T node, float x = 0, float y = 0) where T : Node => node.Pinned(0.5f, 0.5f, x, y);

    /// <summary>As large as the parent, less a margin.</summary>
    public static T Filling<T>(this T node, float margin = 0) where T : Node => node.Filling(margin, margin, margin, margin);

    public static T Filling<T>(this T node, float left, float top, float right, float bottom) where T : Node
    {
        node.IsFloating = true;
        (node.AnchorMin, node.AnchorMax, node.Pivot) = (Vector2.Zero, Vector2.One, Vector2.Zero);
        node.Size = new Vector2(-left - right, -top - bottom);
        return node.At(left, top);
    }

    public static T Sized<T>(this T node, float width, float height) where T : Node
    {
        node.Size = new Vector2(width, height);
        return node;
    }

    public static T Wide<T>(this T node, float width) where T : Node => node.Sized(width, node.Size.Y);

    public static T High<T>(this T node, float height) where T : Node => node.Sized(node.Size.X, height);

    /// <summary>In a row or column: takes an equal share of the remaining space.</summary>
    public static T Sharing<T>(this T node) where T : Node
    {
        node.Share = 1;
        return node;
    }

    public static T Named<T>(this T node, string name) where T : Node
    {
        node.Name = name;
        return node;
    }

    public static T With<T>(this T node, params ReadOnlySpan<Node?> children) where T : Node
    {
        node.Add(children);
        return node;
    }

    public static T ShownWhile<T>(this T node, Func<bool> condition) where T : Node
    {
        node.VisibleWhile = condition;
        return node;
    }

    public static T Ordered<T>(this T node, int order) where T : Node
    {
        node.Order = order;
        return node;
    }

    public static T Faded<T>(this T node, float opacity) where T : Node
    {
        node.Opacity = opacity;
        return node;
    }

    public static T Rotated<T>(this T node, float degrees) where T : Node
    {
        node.Rotation = degrees;
        return node;
    }

    /// <summary>Touches end here instead of reaching what lies below.</summary>
    public static T BlockingTouch<T>(this T node) where T : Node
    {
        node.BlocksTouch = true;
        return node;
    }

    public static T Clipped<T>(this T node) where T : Node
    {
        node.IsClipped = true;
        return node;
    }

    /// <summary>Reads a value each frame and applies it whenever it has changed.</summary>
    public static T Bound<T, TValue>(this T node, Func<TValue> read, Action<T, TValue> apply) where T : Node
    {
        node.Bind(read, value => apply(node, value));
        return node;
    }

    /// <summary>Runs an action each frame, with real seconds.</summary>
    public static T EachFrame<T>(this T node, Action<T, float> step) where T : Node
    {
        node.FrameStep += seconds => step(node, seconds);
        return node;
    }

    public static T WhenShown<T>(this T node, Action<T> action) where T : Node
    {
        node.Shown += () => action(node);
        return node;
    }

    /// <summary>Makes a scroll as high as its content, up to this height.</summary>
    public static T UpTo<T>(this T scroll, float height) where T : Scroll
    {
        scroll.MaxHeight = height;
        return scroll;
    }

    /// <summary>The space between children in a row or column.</summary>
    public static T Spaced<T>(this T flow, float gap) where T : Flow
    {
        flow.Gap = gap;
        return flow;
    }

    public static Tiles Spaced(this Tiles tiles, float gapX, float gapY)
    {
        tiles.Gap = new Vector2(gapX, gapY);
        return tiles;
    }

    public static T Padded<T>(this T flow, float horizontal, float vertical) where T : Flow
    {
        flow.Padding = new Insets(horizontal, vertical);
        return flow;
    }

    public static T Padded<T>(this T flow, float left, float top, float right, float bottom) where T : Flow
    {
        flow.Padding = new Insets(left, top, right, bottom);
        return flow;
    }

    /// <summary>Aligns all children along the row or column; stretched, they spread over it.</summary>
    public static T Along<T>(this T flow, Align align) where T : Flow
    {
        flow.Along = align;
        return flow;
    }

    /// <summary>Aligns smaller children across the row or column.</summary>
    public static T Across<T>(this T flow, Align align) where T : Flow
    {
        flow.Across = align;
        return flow;
    }

    public static T Tinted<T>(this T image, SKColor color) where T : Image
    {
        image.Tint = color;
        return image;
    }

    public static T Tinted<T>(this T image, Func<SKColor> color) where T : Image =>
        image.Bound(color, static (image, value) => image.Tint = value);

    public static T Mirrored<T>(this T image) where T : Image
    {
        image.IsMirrored = true;
        return image;
    }

    public static T FilledBy<T>(this T image, Func<float> fraction) where T : Image =>
        image.Bound(fraction, static (image, value) => image.Fill = value);
}
