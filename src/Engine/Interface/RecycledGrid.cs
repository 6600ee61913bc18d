using System.Numerics;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>The slot of a cell in a <see cref="RecycledGrid"/>; the entry it shows changes while scrolling.</summary>
public sealed class Slot
{
    public int Index { get; internal set; } = -1;
}

/// <summary>A long list of equal cells on a <see cref="Scroll"/>. Only visible cells exist; what they show is bound to their slot's index.</summary>
public class RecycledGrid(Vector2 cellSize, Func<int> getCount, Func<Slot, Node> makeCell) : Node
{
    private readonly List<(Slot Slot, Node Cell)> _cells = [];
    private int _count;

    public Vector2 Gap { get; set; } = new(12);

    /// <summary>0 for as many as fit.</summary>
    public int Columns { get; set; }

    /// <summary>Whether entries that don't fill even one row are centered in it.</summary>
    public bool IsCentered { get; set; }

    /// <summary>The cell that now shows an entry; null while that is out of view.</summary>
    public Node? CellOf(int index) => _cells.Find(pair => pair.Slot.Index == index).Cell;

    /// <summary>The scroll offset that puts the entry at the top.</summary>
    public Vector2 OffsetOf(int index) => new(0, BoundsOf(index).Top);

    /// <summary>Scrolls so that the entry lies in the middle.</summary>
    public void ShowInMiddle(int index, float seconds = 0)
    {
        Tree?.Refresh();
        if (FindScroll() is not { } scroll)
            return;
        var bounds = BoundsOf(index);
        var top = RectOn(scroll.Content).Top + bounds.MidY;
        scroll.MoveTo(new Vector2(0, top - scroll.Height / 2), seconds);
        Fill();
    }

    protected override Vector2 MeasureContent(float maxWidth)
    {
        // What is inert keeps its last content, as in a window that fades out.
        if (!IsFrozen(this))
            _count = getCount();
        var columns = ColumnsIn(maxWidth);
        var rows = (_count + columns - 1) / columns;
        var width = float.IsFinite(maxWidth) ? maxWidth : columns * (cellSize.X + Gap.X) - Gap.X;
        return new Vector2(width, Math.Max(0, rows * (cellSize.Y + Gap.Y) - Gap.Y));
    }

    /// <summary>The list may have become shorter while it was hidden.</summary>
    protected override void OnShown()
    {
        var currentCount = getCount();
        foreach (var (slot, node) in _cells)
        {
            if (slot.Index >= currentCount)
                Show(slot, node, -1);
        }
    }

    protected override void OnRefresh()
    {
        if (_count != getCount())
        {
            Invalidate();
            Tree?.LayOut();
        }
        Fill();
    }

    protected override void ArrangeChildren()
    {
        foreach (var (slot, node) in _cells)
        {
            if (slot.Index >= 0)
                node.Arrange(BoundsOf(slot.Index));
        }
    }

    private void Fill()
    {
        if (Width <= 0)
            return;
        var (first, end) = FindVisible();
        while (_cells.Count < end - first)
            AddCell();
        for (var i = 0; i < _cells.Count; i++)
        {
            // Each entry keeps its slot, so that scrolling by a row changes only one row of cells.
            var index = first + ((i - first) % _cells.Count + _cells.Count) % _cells.Count;
            Show(_cells[i].Slot, _cells[i].Cell, index < end ? index : -1);
        }
    }

    private void Show(Slot slot, Node node, int index)
    {
        if (slot.Index == index)
            return;
        slot.Index = index;
        node.IsVisible = index >= 0;
        if (index >= 0)
            node.Arrange(BoundsOf(index));
    }

    private void AddCell()
    {
        var slot = new Slot();
        var node = makeCell(slot);
        node.IsVisible = false;
        _cells.Add((slot, node));
        Add(node);
    }

    private (int First, int End) FindVisible()
    {
        if (FindScroll() is not { } scroll)
            return (0, _count);
        var top = -Bounds.Top;
        for (var ancestor = Parent; ancestor is not null && ancestor != scroll; ancestor = ancestor.Parent)
            top -= ancestor == scroll.Content ? 0 : ancestor.Bounds.Top;
        top += scroll.Offset.Y;
        var rowHeight = cellSize.Y + Gap.Y;
        var columns = ColumnsIn(Width);
        var first = Math.Max(0, (int)(top / rowHeight)) * columns;
        var end = Math.Max(0, (int)MathF.Ceiling((top + scroll.Height) / rowHeight)) * columns;
        return (Math.Min(first, _count), Math.Min(end, _count));
    }

    private Scroll? FindScroll()
    {
        var ancestor = Parent;
        while (ancestor is not null and not Scroll)
            ancestor = ancestor.Parent;
        return ancestor as Scroll;
    }

    private static bool IsFrozen(Node? node) => node is not null && (node.IsInert || IsFrozen(node.Parent));

    private int ColumnsIn(float width) => Columns > 0 ? Columns : Math.Max(1, (int)((width + Gap.X + 0.5f) / (cellSize.X + Gap.X)));

    private SKRect BoundsOf(int index)
    {
        var columns = ColumnsIn(Width);
        var usedColumns = IsCentered ? Math.Min(columns, _count) : columns;
        var remainingWidth = Math.Max(0, Width - usedColumns * (cellSize.X + Gap.X) + Gap.X);
        return SKRect.Create(remainingWidth / 2 + index % columns * (cellSize.X + Gap.X), index / columns * (cellSize.Y + Gap.Y), cellSize.X, cellSize.Y);
    }
}
