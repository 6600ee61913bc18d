namespace Quorvane.Registry;

/// <summary>
/// What keeps a content locked: the server's switch, what must happen before it is shown at all, and what before it can
/// be used.
/// </summary>
public sealed class LockContainer(ViewLocale content, ILockCondition[] visibility, ILockCondition[] interaction) : IButtonLock
{
    private readonly ServerLockCondition _server = new(content);

    /// <summary>What of that kind opens the content, if anything does.</summary>
    public T? Condition<T>() where T : class, ILockCondition => visibility.Concat(interaction).OfType<T>().FirstOrDefault();

    /// <summary>Whether nothing that the player does can open it.</summary>
    public bool IsClosedByServer => _server.IsLocked();

    public bool IsLocked() => IsVisibleLock() || IsInteractableLock();

    public bool IsVisibleLock() => Find(visibility) is not null;

    public bool IsInteractableLock() => _server.IsLocked() || Find(interaction) is not null;

    /// <summary>What the server has closed doesn't send the player anywhere in vain.</summary>
    public string GetLockDescription() =>
        (_server.IsLocked() ? _server : Find(interaction) ?? Find(visibility))?.GetDescription() ?? "";

    private static ILockCondition? Find(ILockCondition[] conditions) => Array.Find(conditions, static condition => condition.IsLocked());
}
