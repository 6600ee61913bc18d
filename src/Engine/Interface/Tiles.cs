using System.Numerics;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>Lays out its children in rows at their own width, or in that many columns of equal width.</summary>
public class Tiles(int columns = 0) : Node
{
    public Vector2 Gap { get; set; } = new(12);

    /// <summary>Aligns rows that don't fill the width.</summary>
    public Align Along { get; set; } = Align.Start;

    protected override Vector2 MeasureContent(float maxWidth) => LayOutRows(maxWidth, false);

    protected override void ArrangeChildren() => LayOutRows(Width, true);

    private Vector2 LayOutRows(float width, bool arrange)
    {
        var columnWidth = columns > 0 ? (width - Gap.X * (columns - 1)) / columns : float.NaN;
        var size = Vector2.Zero;
        for (var first = 0; first < Children.Count;)
        {
            var (next, rowSize) = MeasureRow(first, width, columnWidth);
            if (rowSize.X > 0 && arrange)
                Arrange(first, next, columnWidth, size.Y, rowSize, width);
            if (rowSize.X > 0)
                size = new Vector2(Math.Max(size.X, rowSize.X), size.Y + rowSize.Y + Gap.Y);
            first = next;
        }
        return size with { Y = Math.Max(0, size.Y - Gap.Y) };
    }

    private (int Next, Vector2 Size) MeasureRow(int first, float availableWidth, float columnWidth)
    {
        var (size, count) = (Vector2.Zero, 0);
        for (var i = first; i < Children.Count; i++)
        {
            if (!Children[i].IsVisible)
                continue;
            var tileSize = Children[i].Measure(float.IsNaN(columnWidth) ? availableWidth : columnWidth);
            var end = size.X + (count > 0 ? Gap.X : 0) + (float.IsNaN(columnWidth) ? tileSize.X : columnWidth);
            if (count > 0 && end > availableWidth + 0.5f)
                return (i, size);
            size = new Vector2(end, Math.Max(size.Y, tileSize.Y));
            count++;
        }
        return (Children.Count, size);
    }

    private void Arrange(int first, int next, float columnWidth, float top, Vector2 rowSize, float availableWidth)
    {
        var x = Along switch { Align.Middle => (availableWidth - rowSize.X) / 2, Align.End => availableWidth - rowSize.X, _ => 0 };
        for (var i = first; i < next; i++)
        {
            var child = Children[i];
            if (!child.IsVisible)
                continue;
            var size = child.Measure(float.IsNaN(columnWidth) ? availableWidth : columnWidth);
            var width = float.IsNaN(columnWidth) ? size.X : columnWidth;
            var ownWidth = float.IsNaN(child.Size.X) ? width : Math.Min(size.X, width);
            child.Arrange(SKRect.Create(x + (width - ownWidth) / 2, top + (rowSize.Y - size.Y) / 2, ownWidth, size.Y));
            x += width + Gap.X;
        }
    }
}
