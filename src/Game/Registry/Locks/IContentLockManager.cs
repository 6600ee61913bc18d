namespace Quorvane.Registry;

/// <summary>Knows which contents the player has opened.</summary>
public interface IContentLockManager : IManager
{
    /// <summary>Whether the content can't be used yet, be it shown or not.</summary>
    bool IsLocked(ViewLocale content);

    /// <summary>What its buttons are locked by.</summary>
    LockContainer GetLockContainer(ViewLocale content);

    /// <summary>The next content to open; <see cref="ViewLocale.None"/> when there is none.</summary>
    ViewLocale GetNextMilestone();

    /// <summary>The next content that has opened and that nobody has told the player about; <see cref="ViewLocale.None"/> when there is none.</summary>
    ViewLocale GetNextNews();

    /// <summary>Notes that the player has been told.</summary>
    void FinishOpenGuide(ViewLocale content);
}
