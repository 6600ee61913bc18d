namespace Quorvane.Registry;

/// <summary>Has a red dot that says there is something to collect.</summary>
public interface IBadgeHandler
{
    ReadOnlyReactiveProperty<bool> OnIsBadge { get; }
    void CheckBadge();
}
