using SkiaSharp;

namespace Quorvane.Lobby;

/// <summary>Finds a screen's texts and icons, so that a hint can go where it covers the least.</summary>
internal sealed class FreePlaces
{
    private const float TextWeight = 10;

    /// <summary>Larger ones are scenery.</summary>
    private const float MaxIconWidth = 200;

    private readonly List<(SKRect Place, float Weight)> _taken = [];

    /// <summary>Reads everything visible except the hint and closing screens.</summary>
    public void Read(Node screen, Node hint)
    {
        _taken.Clear();
        Add(screen, hint);
    }

    /// <summary>How much readable content that place would cover.</summary>
    public float Hidden(SKRect place)
    {
        var sum = 0f;
        foreach (var (taken, weight) in _taken)
        {
            var width = Math.Min(taken.Right, place.Right) - Math.Max(taken.Left, place.Left);
            var height = Math.Min(taken.Bottom, place.Bottom) - Math.Max(taken.Top, place.Top);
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
            _taken.Add((label.TextOnCanvas(), TextWeight));
        else if (node is Image { IsFrame: false, Width: < MaxIconWidth } icon)
            _taken.Add((icon.RectOnCanvas(), 1));
        else if (node is Button)
            _taken.Add((node.RectOnCanvas(), 1));
        foreach (var child in node.Children)
            Add(child, hint);
    }
}
