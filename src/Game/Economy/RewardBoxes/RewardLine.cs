namespace Quorvane.Economy;

public enum RewardGate
{
    Always = 0,
    Equipment = 1,
    Workshop = 2,
    Shop = 3,
}

/// <summary>What an amount scales with.</summary>
public enum PerHourBase
{
    None = 0,
    Gold = 1,
    UpgradeStone = 2,

    /// <summary>Spirit shards.</summary>
    EquipStone = 3,
}

/// <summary>
/// A possible drop of a random box. <paramref name="Min"/> and <paramref name="Max"/>
/// are inclusive, in pieces or, with a base, in hours of the chapter's income.
/// </summary>
/// <param name="Item">The kind; its amount is ignored.</param>
public sealed record RewardLine(ItemBaseCountable Item, float Chance, RewardGate Gate, int Min, int Max, PerHourBase Base = PerHourBase.None);
