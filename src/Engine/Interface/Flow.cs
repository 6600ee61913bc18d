using System.Numerics;
using Engine.Graphics;
using SkiaSharp;

namespace Engine.Interface;

public enum Side { Start, Middle, End, Stretch }

/// <summary>
/// Lays out its children in a row or column. Those with a <see cref="Node.Share"/> divide the remaining space. Floating
/// children, such as backgrounds and badges, don't take part.
/// </summary>
public class Flow(bool isRow) : Node
{
    private float _gap = 12;
    private Insets _padding;
    private Side _across = Side.Middle;
    private Side _along = Side.Start;

    public float Gap { get => _gap; set => Set(ref _gap, value); }
    public Insets Padding { get => _padding; set => Set(ref _padding, value); }

    /// <summary>Aligns children that don't fill the row's height or the column's width.</summary>
    public Side Across { get => _across; set => Set(ref _across, value); }

    /// <summary>Aligns all children together when space is left; stretched, they spread from end to end.</summary>
    public Side Along { get => _along; set => Set(ref _along, value); }

    protected override Vector2 MeasureContent(float widest)
    {
        var room = widest - _padding.Across;
        var (length, breadth, shares, _) = MeasureOthers(room);
        // In a row, a text may need more lines in the remaining space.
        var spare = Math.Max(0, room - length);
        foreach (var child in Parts)
        {
            if (!TakesPart(child) || child.Share <= 0)
                continue;
            var size = child.Measure(isRow ? spare * child.Share / shares : room);
            length += isRow ? size.X : size.Y;
            breadth = Math.Max(breadth, isRow ? size.Y : size.X);
        }
        return (isRow ? new Vector2(length, breadth) : new Vector2(breadth, length)) + new Vector2(_padding.Across, _padding.Down);
    }

    protected override void ArrangeChildren()
    {
        var room = new Vector2(Width - _padding.Across, Height - _padding.Down);
        var (taken, _, shares, count) = MeasureOthers(room.X);
        var spare = (isRow ? room.X : room.Y) - taken;
        var at = shares > 0 ? 0 : _along switch { Side.Middle => spare / 2, Side.End => spare, _ => 0 };
        var gap = _gap + (_along == Side.Stretch && shares == 0 && count > 1 ? spare / (count - 1) : 0);
        var used = 0f;
        foreach (var child in Parts)
        {
            if (!child.IsVisible)
                continue;
            if (!TakesPart(child))
            {
                child.Arrange(child.PlaceIn(new Vector2(Width, Height)));
                continue;
            }
            var length = child.Share > 0 ? Math.Max(0, spare) * child.Share / shares : float.NaN;
            var size = child.Measure(!isRow ? room.X : float.IsNaN(length) ? Math.Max(0, room.X - used) : length);
            if (!float.IsNaN(length))
                size = isRow ? size with { X = length } : size with { Y = length };
            child.Arrange(Place(child, size, at, room));
            at += (isRow ? size.X : size.Y) + gap;
            used += (isRow ? size.X : size.Y) + _gap;
        }
    }

    /// <summary>The space taken by gaps and by children without a share.</summary>
    private (float Length, float Breadth, float Shares, int Count) MeasureOthers(float room)
    {
        var (length, breadth, shares, count) = (0f, 0f, 0f, 0);
        foreach (var child in Parts)
        {
            if (!TakesPart(child))
                continue;
            if (count++ > 0)
                length += _gap;
            shares += child.Share;
            if (child.Share > 0)
                continue;
            var size = child.Measure(isRow ? Math.Max(0, room - length) : room);
            length += isRow ? size.X : size.Y;
            breadth = Math.Max(breadth, isRow ? size.Y : size.X);
        }
        return (length, breadth, shares, count);
    }

    private SKRect Place(Node child, Vector2 size, float at, Vector2 room)
    {
        var (breadth, own) = isRow ? (room.Y, size.Y) : (room.X, size.X);
        if (_across == Side.Stretch)
            own = breadth;
        var aside = _across switch { Side.Middle => (breadth - own) / 2, Side.End => breadth - own, _ => 0 };
        var place = isRow ? SKRect.Create(at, aside, size.X, own) : SKRect.Create(aside, at, own, size.Y);
        place.Offset(_padding.Left + child.Position.X, _padding.Top + child.Position.Y);
        return place;
    }

    private static bool TakesPart(Node child) => child.IsVisible && !child.IsFloating;
}
