namespace Quorvane.Lobby;

/// <summary>Knows which contents the player has opened.</summary>
public interface IContentLockManager : IManager
{
    /// <summary>Whether the content can't be used yet; true for one that has no lock of its own to open.</summary>
    bool IsLocked(ViewLocale content);
}
