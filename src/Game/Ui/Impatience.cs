namespace Quorvane.Ui;

public static class Impatience
{
    /// <summary>Whoever hasn't pressed for so many seconds has seen what came up; some press once a second to get on.</summary>
    private const double Rest = 1.2;

    /// <summary>Whoever still presses after he has seen it for so many seconds means it.</summary>
    private const double GracePeriod = 2;

    /// <summary>
    /// Comes up where something else was to press. As long as the player keeps pressing he may still mean that, so this stays dim
    /// and out of reach until he rests, or insists on what he sees.
    /// </summary>
    /// <param name="follows">Whether it does so at once. If something else comes first, such as a tick, the player has seen that there is nothing more to press.</param>
    public static T InsteadOf<T>(this T next, Node last, Func<bool>? follows = null) where T : Node
    {
        last.Hidden += () => Close(next, last.Parent is { IsShown: true } && follows?.Invoke() != false);
        next.Hidden += () => Close(next, false);
        return next.WhenShown(static next => next.Start(AwaitRest(next, next.Tree!)));
    }

    private static IEnumerator<Wait> AwaitRest(Node next, ViewTree tree)
    {
        // What lies over it, such as a reward, goes by a press, too.
        yield return Wait.Until(() => UIManager.Instance.GetTopPopup() is not { } top || next.IsIn(top));
        var insistsAt = tree.World.RealTime + GracePeriod;
        yield return Wait.Until(() => tree.World.RealTime >= Math.Min(tree.Pointer.PressedAt + Rest, insistsAt));
        Close(next, false);
    }

    private static void Close(Node next, bool isClosed) => (next.IsInert, next.Opacity) = (isClosed, isClosed ? 0.5f : 1);
}
