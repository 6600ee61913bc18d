namespace Quorvane.Ui;

public static class ButtonLocks
{
    /// <summary>While its content is locked, hides the button or makes it refuse and say why.</summary>
    public static T LockedBy<T>(this T button, IButtonLock? contentLock, float lockTop = 8) where T : Button
    {
        if (contentLock is null)
            return button;
        var condition = button.VisibleWhile;
        button.MayClick = () =>
        {
            if (!contentLock.IsInteractableLock())
                return true;
            UIManager.Instance.PopToastMessage(contentLock.GetLockDescription());
            return false;
        };
        return button
            .With(Icon("ui_lock", 40).Pinned(1, 0, 8, lockTop).Ordered(5).ShownWhile(contentLock.IsInteractableLock))
            .ShownWhile(() => !contentLock.IsVisibleLock() && condition?.Invoke() != false);
    }
}
