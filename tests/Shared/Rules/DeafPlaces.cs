namespace Quorvane.Tests;

/// <summary>What goes on at a click does so wherever one clicks, as "Click to continue" says, unless a tile, a button or a link lies there.</summary>
internal sealed class DeafPlaces(ViewTree tree) : IRule
{
    /// <summary>From one place to the next, as part of the canvas: so they spread evenly, however few are tried.</summary>
    private static readonly Vector2 Step = new(0.7549f, 0.5698f);

    private Vector2 _part;

    /// <summary>Tries one place more.</summary>
    public IEnumerable<string> FindBreaches()
    {
        _part = new Vector2((_part.X + Step.X) % 1, (_part.Y + Step.Y) % 1);
        if (tree.NodeAt(_part * Camera.Canvas) is not (null or Button { IsEnabled: true } or Label { LinkClicked: not null }) and var deaf
            && UIManager.Instance.Root.Children.OfType<Popup>().LastOrDefault(static popup => popup.IsOpen) is { } popup
            && deaf.IsIn(popup) && popup.All().OfType<Button>().Any(GoesOn) && !popup.All().OfType<Button>().Any(IsPressedIn))
            yield return $"{popup.Name} doesn't hear every click";
    }

    /// <summary>Beside a button that gives way under the finger there is nothing for a moment.</summary>
    private static bool IsPressedIn(Button button) => button.Scale.X < 1;

    /// <summary>Not what lies around every popup, nor while nobody can have seen it yet.</summary>
    private bool GoesOn(Button button) => button is { IsShown: true, IsEnabled: true, Name: not "btnBackground" }
        && button.RectOnCanvas().Contains(SkiaSharp.SKRect.Create(Camera.Canvas.X, Camera.Canvas.Y)) && tree.SpotOf(button) is not null;
}
