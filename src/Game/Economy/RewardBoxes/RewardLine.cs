namespace Quorvane.Economy;

public enum RewardGate
{
    Always = 0,
    Equipment = 1,
    Workshop = 2,
    Shop = 3,
}

/// <summary>What an amount is measured by.</summary>
public enum PerHourBase
{
    None = 0,
    Gold = 1,
    UpgradeStone = 2,
    EquipStone = 3,
}

/// <summary>
/// One thing that a random box may hold. <paramref name="Min"/> and <paramref name="Max"/>, both included, are pieces or,
/// with a base, hours of the chapter's income.
/// </summary>
/// <param name="Item">The kind; its amount doesn't count.</param>
public sealed record RewardLine(ItemBaseCountable Item, float Chance, RewardGate Gate, int Min, int Max, PerHourBase Base = PerHourBase.None);
