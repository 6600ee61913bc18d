using System.Numerics;
using Engine.Graphics;
using SkiaSharp;

namespace Engine.Interface;

public enum Align { Start, Middle, End, Stretch }

/// <summary>
/// Lays out its children in a row or column. Those with a <see cref="Node.Share"/> divide the remaining space. Floating
/// children, such as backgrounds and badges, don't take part.
/// </summary>
public class Flow(bool isRow) : Node
{
    private float _gap = 12;
    private Insets _padding;
    private Align _across = Align.Middle;
    private Align _along = Align.Start;

    public float Gap { get => _gap; set => Set(ref _gap, value); }
    public Insets Padding { get => _padding; set => Set(ref _padding, value); }

    /// <summary>Aligns children that don't fill the row's height or the column's width.</summary>
    public Align Across { get => _across; set => Set(ref _across, value); }

    /// <summary>Aligns all children together when space is left; stretched, they spread from end to end.</summary>
    public Align Along { get => _along; set => Set(ref _along, value); }

    protected override Vector2 MeasureContent(float maxWidth)
    {
        var availableWidth = maxWidth - _padding.TotalHorizontal;
        var (length, breadth, shares, _) = MeasureFixed(availableWidth);
        // In a row, a text may need more lines in the remaining space.
        var remaining = Math.Max(0, availableWidth - length);
        foreach (var child in ChildList)
        {
            if (!IsInFlow(child) || child.Share <= 0)
                continue;
            var size = child.Measure(isRow ? remaining * child.Share / shares : availableWidth);
            length += isRow ? size.X : size.Y;
            breadth = Math.Max(breadth, isRow ? size.Y : size.X);
        }
        return (isRow ? new Vector2(length, breadth) : new Vector2(breadth, length)) + new Vector2(_padding.TotalHorizontal, _padding.TotalVertical);
    }

    protected override void ArrangeChildren()
    {
        var available = new Vector2(Width - _padding.TotalHorizontal, Height - _padding.TotalVertical);
        var (fixedLength, _, shares, count) = MeasureFixed(available.X);
        var remaining = (isRow ? available.X : available.Y) - fixedLength;
        var offset = shares > 0 ? 0 : _along switch { Align.Middle => remaining / 2, Align.End => remaining, _ => 0 };
        var gap = _gap + (_along == Align.Stretch && shares == 0 && count > 1 ? remaining / (count - 1) : 0);
        var usedLength = 0f;
        foreach (var child in ChildList)
        {
            if (!child.IsVisible)
                continue;
            if (!IsInFlow(child))
            {
                child.Arrange(child.BoundsIn(new Vector2(Width, Height)));
                continue;
            }
            var length = child.Share > 0 ? Math.Max(0, remaining) * child.Share / shares : float.NaN;
            var size = child.Measure(!isRow ? available.X : float.IsNaN(length) ? Math.Max(0, available.X - usedLength) : length);
            if (!float.IsNaN(length))
                size = isRow ? size with { X = length } : size with { Y = length };
            child.Arrange(BoundsOf(child, size, offset, available));
            offset += (isRow ? size.X : size.Y) + gap;
            usedLength += (isRow ? size.X : size.Y) + _gap;
        }
    }

    /// <summary>The space taken by gaps and by children without a share.</summary>
    private (float Length, float Breadth, float Shares, int Count) MeasureFixed(float availableWidth)
    {
        var (length, breadth, shares, count) = (0f, 0f, 0f, 0);
        foreach (var child in ChildList)
        {
            if (!IsInFlow(child))
                continue;
            if (count++ > 0)
                length += _gap;
            shares += child.Share;
            if (child.Share > 0)
                continue;
            var size = child.Measure(isRow ? Math.Max(0, availableWidth - length) : availableWidth);
            length += isRow ? size.X : size.Y;
            breadth = Math.Max(breadth, isRow ? size.Y : size.X);
        }
        return (length, breadth, shares, count);
    }

    private SKRect BoundsOf(Node child, Vector2 size, float offset, Vector2 available)
    {
        var (breadth, ownBreadth) = isRow ? (available.Y, size.Y) : (available.X, size.X);
        if (_across == Align.Stretch)
            ownBreadth = breadth;
        var crossOffset = _across switch { Align.Middle => (breadth - ownBreadth) / 2, Align.End => breadth - ownBreadth, _ => 0 };
        var bounds = isRow ? SKRect.Create(offset, crossOffset, size.X, ownBreadth) : SKRect.Create(crossOffset, offset, ownBreadth, size.Y);
        bounds.Offset(_padding.Left + child.Position.X, _padding.Top + child.Position.Y);
        return bounds;
    }

    private static bool IsInFlow(Node child) => child.IsVisible && !child.IsFloating;
}
