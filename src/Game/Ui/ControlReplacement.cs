namespace Quorvane.Ui;

public static class ControlReplacement
{
    /// <summary>Seconds without a press after which the player has seen the new control; some press once a second.</summary>
    private const double MinPause = 1.2;

    /// <summary>Seconds after which continued presses are meant for the new control.</summary>
    private const double GracePeriod = 2;

    /// <summary>
    /// Takes the place of another control. While the player keeps pressing, he may still mean the old one, so this stays dim
    /// and inert until he pauses or insists.
    /// </summary>
    /// <param name="follows">Whether it follows at once. If a tick or the like comes first, the player has seen that nothing is left to press.</param>
    public static T InsteadOf<T>(this T control, Node previous, Func<bool>? follows = null) where T : Node
    {
        previous.Hidden += () => SetInert(control, previous.Parent is { IsShown: true } && follows?.Invoke() != false);
        control.Hidden += () => SetInert(control, false);
        return control.WhenShown(static control => control.Start(AwaitPause(control, control.Tree!)));
    }

    private static IEnumerator<Wait> AwaitPause(Node control, NodeTree tree)
    {
        // Presses may also close a popup on top, such as a reward.
        yield return Wait.Until(() => UIManager.Instance.GetTopPopup() is not { } popup || control.IsIn(popup));
        var graceEnd = tree.World.RealTime + GracePeriod;
        yield return Wait.Until(() => tree.World.RealTime >= Math.Min(tree.Pointer.PressedAt + MinPause, graceEnd));
        SetInert(control, false);
    }

    private static void SetInert(Node control, bool isInert) => (control.IsInert, control.Opacity) = (isInert, isInert ? 0.5f : 1);
}
