namespace Quorvane.Startup;

/// <summary>A hand that taps at a control of the screen until the player does.</summary>
internal sealed class PointingHand
{
    private const float Size = 150;

    /// <summary>Where the finger's tip lies on the picture.</summary>
    private static readonly Vector2 Tip = new Vector2(0.4f, 0.1f) * Size;

    private readonly Node _hand = Icon("ui_hand", Size).Ordered(Layers.Tutorial)
        .WhenShown(static hand => hand.Animate(700, Easing.Swing, way => hand.Shift = new Vector2(18, 18) * way).Forever());

    /// <summary>Call it each frame, as the control may move or be covered; none takes the hand away.</summary>
    public void PointAt(string? control)
    {
        if (_hand.Parent is null)
            UIManager.Instance.Root.Add(_hand);
        var tree = UIManager.Instance.Root.Tree;
        _hand.IsVisible = control is not null && tree?.Shows(control) == true;
        if (!_hand.IsVisible)
            return;
        var target = tree!.Find<Node>(control!).RectOnCanvas();
        _hand.Position = new Vector2(target.MidX, target.MidY) - Tip;
    }
}
