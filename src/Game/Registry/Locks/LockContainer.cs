namespace Quorvane.Registry;

/// <summary>Everything that can lock some content: the server's switch, and the conditions for showing and for using it.</summary>
public sealed class LockContainer(ViewLocale content, ILockCondition[] visibility, ILockCondition[] interaction) : IButtonLock
{
    private readonly ServerLockCondition _server = new(content);

    /// <summary>The first condition of that type, if any.</summary>
    public T? Condition<T>() where T : class, ILockCondition => visibility.Concat(interaction).OfType<T>().FirstOrDefault();

    /// <summary>Closed by the server, whatever the player does.</summary>
    public bool IsClosedByServer => _server.IsLocked();

    public bool IsLocked() => IsVisibleLock() || IsInteractableLock();

    public bool IsVisibleLock() => Find(visibility) is not null;

    public bool IsInteractableLock() => _server.IsLocked() || Find(interaction) is not null;

    /// <summary>The server's lock comes first: meeting a condition wouldn't help.</summary>
    public string GetLockDescription() =>
        (_server.IsLocked() ? _server : Find(interaction) ?? Find(visibility))?.GetDescription() ?? "";

    private static ILockCondition? Find(ILockCondition[] conditions) => Array.Find(conditions, static condition => condition.IsLocked());
}
