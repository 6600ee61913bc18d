namespace Quorvane.Economy;

/// <summary>Whether the player can already use what a box may contain.</summary>
public interface IRewardBoxUnlockChecker
{
    bool IsEquipmentUnlocked();
    bool IsWorkshopUnlocked();
    bool IsShopUnlocked();
}

public sealed class ContentLockRewardBoxUnlockChecker(IContentLockManager locks) : IRewardBoxUnlockChecker
{
    public bool IsEquipmentUnlocked() => IsUnlocked(ViewLocale.Character);

    public bool IsWorkshopUnlocked() => IsUnlocked(ViewLocale.CharacterWorkshop);

    public bool IsShopUnlocked() => IsUnlocked(ViewLocale.Shop);

    private bool IsUnlocked(ViewLocale content) => !locks.IsLocked(content);
}
