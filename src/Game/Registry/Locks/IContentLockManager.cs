namespace Quorvane.Registry;

/// <summary>Knows which content is unlocked.</summary>
public interface IContentLockManager : IManager
{
    /// <summary>Whether the content can't be used yet, shown or not.</summary>
    bool IsLocked(ViewLocale content);

    /// <summary>The lock for its buttons.</summary>
    LockContainer GetLockContainer(ViewLocale content);

    /// <summary>The next content to unlock; <see cref="ViewLocale.None"/> if there is none.</summary>
    ViewLocale GetNextLocked();

    /// <summary>The next unlocked content the player hasn't been told about; <see cref="ViewLocale.None"/> if there is none.</summary>
    ViewLocale GetNextUnannounced();

    /// <summary>Marks the unlock as announced.</summary>
    void FinishOpenGuide(ViewLocale content);
}
