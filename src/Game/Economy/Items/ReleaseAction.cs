namespace Quorvane.Economy;

/// <summary>What happens to an item when it is disposed of. Doesn't keep the action's owner alive.</summary>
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
