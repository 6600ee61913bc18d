namespace Quorvane.Registry;

/// <summary>The lock on some content, as its buttons see it.</summary>
public interface IButtonLock
{
    /// <summary>Whether the button is hidden.</summary>
    bool IsVisibleLock();

    /// <summary>Whether the button is shown locked and refuses clicks.</summary>
    bool IsInteractableLock();

    /// <summary>Says how to unlock it.</summary>
    string GetLockDescription();
}
