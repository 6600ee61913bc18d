namespace Quorvane.Ui;

public static class ButtonLocks
{
    /// <summary>While its content is locked, hides the button or makes it refuse and say why.</summary>
    public static T LockedBy<T>(this T button, IButtonLock? locked, float markFromTop = 8) where T : Button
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
            .With(Icon("ui_lock", 40).Pinned(1, 0, 8, markFromTop).Ordered(5).ShownWhile(locked.IsInteractableLock))
            .ShownWhile(() => !locked.IsVisibleLock() && condition?.Invoke() != false);
    }
}
