namespace Quorvane.Lobby;

/// <summary>Knows which contents the player has opened.</summary>
public interface IContentLockManager : IManager
{
    /// <summary>Whether the content can't be used yet, be it shown or not.</summary>
    bool IsLocked(ViewLocale content);

    /// <summary>What its buttons are locked by.</summary>
    LockContainer GetLockContainer(ViewLocale content);

    /// <summary>The next content to open; <see cref="ViewLocale.None"/> when there is none.</summary>
    ViewLocale GetNextMilestone();
}
