namespace Quorvane.Tests;

/// <summary>A "Click to continue" popup reacts to a click anywhere, except on a tile, a button or a link.</summary>
internal sealed class ClickAnywhere(NodeTree tree) : IRule
{
    /// <summary>Step to the next place, as a fraction of the canvas; spreads even a few places evenly.</summary>
    private static readonly Vector2 Step = new(0.7549f, 0.5698f);

    private Vector2 _relativePosition;

    /// <summary>Tests one more place.</summary>
    public IEnumerable<string> FindBreaches()
    {
        _relativePosition = new Vector2((_relativePosition.X + Step.X) % 1, (_relativePosition.Y + Step.Y) % 1);
        if (tree.NodeAt(_relativePosition * Camera.Canvas) is not (null or Button { IsEnabled: true } or Label { LinkClicked: not null }) and var node
            && UIManager.Instance.Root.Children.OfType<Popup>().LastOrDefault(static popup => popup.IsOpen) is { } popup
            && node.IsIn(popup) && popup.All().OfType<Button>().Any(ContinuesAnywhere) && !popup.All().OfType<Button>().Any(IsPressedIn))
            yield return $"{popup.Name} ignores clicks in some places";
    }

    /// <summary>A pressed button shrinks and leaves a gap around it for a moment.</summary>
    private static bool IsPressedIn(Button button) => button.Scale.X < 1;

    /// <summary>Excludes every popup's background, and buttons nobody can have seen yet.</summary>
    private bool ContinuesAnywhere(Button button) => button is { IsShown: true, IsEnabled: true, Name: not "btnBackground" }
        && button.RectOnCanvas().Contains(SkiaSharp.SKRect.Create(Camera.Canvas.X, Camera.Canvas.Y)) && tree.ClickPointOf(button) is not null;
}
