using SkiaSharp;

namespace Quorvane.Lobby;

/// <summary>Finds a screen's texts and icons, so that a hint can go where it covers the least.</summary>
internal sealed class OccupiedAreas
{
    private const float TextWeight = 10;

    /// <summary>Larger ones are scenery.</summary>
    private const float MaxIconWidth = 200;

    private readonly List<(SKRect Bounds, float Weight)> _occupied = [];

    /// <summary>Reads everything visible except the hint and closing screens.</summary>
    public void Read(Node screen, Node hint)
    {
        _occupied.Clear();
        Add(screen, hint);
    }

    /// <summary>How much readable content the rectangle would cover.</summary>
    public float CoveredWeight(SKRect rect)
    {
        var sum = 0f;
        foreach (var (bounds, weight) in _occupied)
        {
            var width = Math.Min(bounds.Right, rect.Right) - Math.Max(bounds.Left, rect.Left);
            var height = Math.Min(bounds.Bottom, rect.Bottom) - Math.Max(bounds.Top, rect.Top);
            if (width > 0 && height > 0)
                sum += width * height * weight;
        }
        return sum;
    }

    private void Add(Node node, Node hint)
    {
        if (!node.IsShown || node == hint || node is GameScreen { IsOpen: false })
            return;
        if (node is Label { Text.Length: > 0 } label)
            _occupied.Add((label.TextRectOnCanvas(), TextWeight));
        else if (node is Image { IsFrame: false, Width: < MaxIconWidth } icon)
            _occupied.Add((icon.RectOnCanvas(), 1));
        else if (node is Button)
            _occupied.Add((node.RectOnCanvas(), 1));
        foreach (var child in node.Children)
            Add(child, hint);
    }
}
