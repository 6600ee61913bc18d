namespace Quorvane.Registry;

/// <summary>What keeps the player from a content, as its buttons see it.</summary>
public interface IButtonLock
{
    /// <summary>Whether the button isn't even shown.</summary>
    bool IsVisibleLock();

    /// <summary>Whether the button is shown, with a lock on it, and refuses.</summary>
    bool IsInteractableLock();

    /// <summary>Tells the player how to open it.</summary>
    string GetLockDescription();
}
