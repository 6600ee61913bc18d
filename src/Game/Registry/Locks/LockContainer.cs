namespace Quorvane.Registry;

/// <summary>Everything that can lock some content: the server's switch, and the conditions for showing and for using it.</summary>
public sealed class LockContainer(ViewLocale content, ILockCondition[] visibilityConditions, ILockCondition[] interactionConditions) : IButtonLock
{
    private readonly ServerLockCondition _serverLock = new(content);

    /// <summary>The first condition of that type, if any.</summary>
    public T? FindCondition<T>() where T : class, ILockCondition => visibilityConditions.Concat(interactionConditions).OfType<T>().FirstOrDefault();

    /// <summary>Closed by the server, whatever the player does.</summary>
    public bool IsClosedByServer => _serverLock.IsLocked();

    public bool IsLocked() => IsVisibleLock() || IsInteractableLock();

    public bool IsVisibleLock() => FindLocked(visibilityConditions) is not null;

    public bool IsInteractableLock() => _serverLock.IsLocked() || FindLocked(interactionConditions) is not null;

    /// <summary>The server's lock comes first: meeting a condition wouldn't help.</summary>
    public string GetLockDescription() =>
        (_serverLock.IsLocked() ? _serverLock : FindLocked(interactionConditions) ?? FindLocked(visibilityConditions))?.GetDescription() ?? "";

    private static ILockCondition? FindLocked(ILockCondition[] conditions) => Array.Find(conditions, static condition => condition.IsLocked());
}
