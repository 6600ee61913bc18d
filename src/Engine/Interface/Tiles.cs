using System.Numerics;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>Lays out its children in rows at their own width, or in that many columns of equal width.</summary>
public class Tiles(int columns = 0) : Node
{
    public Vector2 Gap { get; set; } = new(12);

    /// <summary>Aligns rows that don't fill the width.</summary>
    public Side Along { get; set; } = Side.Start;

    protected override Vector2 MeasureContent(float widest) => LayRows(widest, false);

    protected override void ArrangeChildren() => LayRows(Width, true);

    private Vector2 LayRows(float width, bool arranges)
    {
        var column = columns > 0 ? (width - Gap.X * (columns - 1)) / columns : float.NaN;
        var size = Vector2.Zero;
        for (var first = 0; first < Children.Count;)
        {
            var (next, row) = MeasureRow(first, width, column);
            if (row.X > 0 && arranges)
                Arrange(first, next, column, size.Y, row, width);
            if (row.X > 0)
                size = new Vector2(Math.Max(size.X, row.X), size.Y + row.Y + Gap.Y);
            first = next;
        }
        return size with { Y = Math.Max(0, size.Y - Gap.Y) };
    }

    private (int Next, Vector2 Size) MeasureRow(int first, float room, float column)
    {
        var (size, count) = (Vector2.Zero, 0);
        for (var i = first; i < Children.Count; i++)
        {
            if (!Children[i].IsVisible)
                continue;
            var tile = Children[i].Measure(float.IsNaN(column) ? room : column);
            var end = size.X + (count > 0 ? Gap.X : 0) + (float.IsNaN(column) ? tile.X : column);
            if (count > 0 && end > room + 0.5f)
                return (i, size);
            size = new Vector2(end, Math.Max(size.Y, tile.Y));
            count++;
        }
        return (Children.Count, size);
    }

    private void Arrange(int first, int next, float column, float top, Vector2 row, float room)
    {
        var x = Along switch { Side.Middle => (room - row.X) / 2, Side.End => room - row.X, _ => 0 };
        for (var i = first; i < next; i++)
        {
            var child = Children[i];
            if (!child.IsVisible)
                continue;
            var size = child.Measure(float.IsNaN(column) ? room : column);
            var width = float.IsNaN(column) ? size.X : column;
            var own = float.IsNaN(child.Size.X) ? width : Math.Min(size.X, width);
            child.Arrange(SKRect.Create(x + (width - own) / 2, top + (row.Y - size.Y) / 2, own, size.Y));
            x += width + Gap.X;
        }
    }
}
