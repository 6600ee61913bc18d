namespace Quorvane.Ui;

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

public static class ButtonLocks
{
    /// <summary>Hides the button, or has it refuse with the reason, as long as its content is locked.</summary>
    public static T LockedBy<T>(this T button, IButtonLock? locked, float markSize = 40) where T : Button
    {
        if (locked is null)
            return button;
        var condition = button.VisibleWhile;
        button.MayClick = () =>
        {
            if (!locked.IsInteractableLock())
                return true;
            UIManager.Instance.PopToastMessage(locked.GetLockDescription());
            return false;
        };
        return button
            .With(Widgets.Icon("ui_lock", markSize).Pinned(1, 0, 8, 8).Ordered(5).ShownWhile(locked.IsInteractableLock))
            .ShownWhile(() => !locked.IsVisibleLock() && condition?.Invoke() != false);
    }
}
