namespace Quorvane.Core;

public static class RelicUnlockTypeExtensions
{
    public static bool IsPurchase(this RelicUnlockType unlock) =>
        unlock is RelicUnlockType.Buy_EventShop or RelicUnlockType.Buy_RelicPass;
}
