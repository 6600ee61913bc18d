using SkiaSharp;

namespace Quorvane.Progression;

/// <summary>A tree that grows upwards, with a row per grade and lines from each node to those it unlocks.</summary>
public sealed class MasteryGraph : Node
{
    private const float GraphWidth = 1000;
    private const float RowHeight = 236;
    private const float NodeSize = 156;
    private const float Margin = 34;

    private readonly Dictionary<MasteryData, MasteryNodeView> _views = [];
    private readonly Action<MasteryData> _select;
    private MasteryTree? _tree;

    public MasteryGraph(Func<MasteryTree> tree, Func<MasteryData> selected, Action<MasteryData> select)
    {
        _select = select;
        this.Bound(tree, (_, newTree) => Show(newTree, selected));
    }

    public MasteryNodeView? ViewOf(MasteryData node) => _views.GetValueOrDefault(node);

    protected override void Draw(Painter painter)
    {
        foreach (var node in _tree?.Nodes ?? [])
        {
            foreach (var child in node.Children)
                DrawLine(painter, MiddleOf(node), MiddleOf(child), isLit: node.IsMaxLevel() && !_tree!.IsCoreBlocked(child));
        }
    }

    private static void DrawLine(Painter painter, SKPoint from, SKPoint to, bool isLit)
    {
        var bounds = new SKRect(Math.Min(from.X, to.X), Math.Min(from.Y, to.Y), Math.Max(from.X, to.X), Math.Max(from.Y, to.Y));
        var canvas = painter.CanvasFor(SKRect.Inflate(bounds, 10, 10), HashCode.Combine(from, to, isLit));
        canvas.DrawLine(from, to, painter.PaintFor(Palette.Ink, 20));
        canvas.DrawLine(from, to, painter.PaintFor(isLit ? Palette.Value : Palette.Raised, 9));
    }

    private void Show(MasteryTree tree, Func<MasteryData> selected)
    {
        Clear();
        _views.Clear();
        _tree = tree;
        this.Sized(GraphWidth, RowHeight * (tree.Nodes[^1].Grade + 1) + Margin);
        foreach (var node in tree.Nodes)
        {
            var view = _views[node] = new MasteryNodeView(() => node, () => node.CheckAvailable() && !tree.IsCoreBlocked(node), NodeSize);
            var middle = MiddleOf(node);
            Add(Touchable("btnSelect", () => _select(node),
                new Box(default, 44) { Border = 7, BorderColor = Palette.Value }.Filling().ShownWhile(() => selected() == node),
                view.Centered()).Sized(NodeSize + 36, NodeSize + 36).CenterAt(middle.X, middle.Y));
        }
    }

    /// <summary>A row's nodes share the width evenly; the root lies at the bottom.</summary>
    private SKPoint MiddleOf(MasteryData node)
    {
        var row = _tree!.Nodes.Where(other => other.Grade == node.Grade).ToList();
        return new SKPoint(GraphWidth * (row.IndexOf(node) + 0.5f) / row.Count, Size.Y - Margin / 2 - RowHeight * (node.Grade + 0.5f));
    }
}
