namespace Quorvane.Core;

/// <summary>What unlocks the skill of a relic.</summary>
public enum RelicUnlockType
{
    None = -1,
    StageClear = 0,
    GetGlacialAmulet = 1,
    GetRecoveryArmor = 2,
    PlayPvp = 3,
    Buy_EventShop = 4,
    Buy_RelicPass = 5,
}
