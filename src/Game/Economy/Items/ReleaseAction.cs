namespace Quorvane.Economy;

/// <summary>Runs when an item is disposed. Held weakly, so the action's owner isn't kept alive.</summary>
internal struct ReleaseAction<T> where T : class
{
    private WeakReference<Action<T>>? _action;

    public void Set(Action<T>? action) => _action = action is null ? null : new(action);

    /// <summary>Runs the action once; later calls do nothing.</summary>
    public void Run(T item)
    {
        var reference = _action;
        _action = null;
        if (reference?.TryGetTarget(out var action) is true)
            action(item);
    }
}
