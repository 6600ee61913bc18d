namespace Quorvane.Quests;

internal static class SignalExtensions
{
    /// <summary>Runs an action when the node is shown and at each signal, until it is hidden.</summary>
    public static T RefreshedBy<T>(this T node, Observable<Unit> signal, Action refresh) where T : Node
    {
        IDisposable? subscription = null;
        node.Shown += () =>
        {
            refresh();
            subscription = signal.Subscribe(_ => refresh());
        };
        node.Hidden += () => subscription?.Dispose();
        return node;
    }
}
