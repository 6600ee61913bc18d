namespace Quorvane.Economy;

/// <summary>A reward as contents, quests and event tracks describe it, before it becomes an item.</summary>
public sealed class RewardData : IEquatable<RewardData>
{
    public RewardData()
    {
    }

    public RewardData(ItemType itemType, string subType, BigNumber amount, Tier tier, int grade) =>
        (ItemType, SubType, Amount, Tier, Grade) = (itemType, subType, amount, tier, grade);

    public RewardData(CurrencyType currencyType, BigNumber amount)
        : this(ItemType.Currency, currencyType.ToString(), amount, Tier.None, 0)
    {
    }

    /// <summary>A copy with a drop chance of 1, whatever the original's.</summary>
    public RewardData(RewardData other) : this(other.ItemType, other.SubType, other.Amount, other.Tier, other.Grade)
    {
    }

    public ItemType ItemType { get; set; } = ItemType.Currency;
    public string SubType { get; set; } = "";
    public Tier Tier { get; set; } = Tier.None;
    public int Grade { get; set; }
    public BigNumber Amount { get; set; }
    public float DropChance { get; set; } = 1f;

    /// <summary>The sub-type, in any letter case; null if it is unknown or the reward is of another item type.</summary>
    /// <param name="itemType">The only type to read.</param>
    /// <param name="name">What such items are called in the log.</param>
    public T? ReadSubType<T>(ItemType itemType, string name) where T : struct, Enum
    {
        if (ItemType != itemType)
            return null;
        if (Enum.TryParse<T>(SubType, ignoreCase: true, out var subType))
            return subType;
        Log.Error($"[{itemType}] Unknown {name} type: {SubType}");
        return null;
    }

    /// <summary>Ignores grade and drop chance.</summary>
    public bool Equals(RewardData? other) =>
        other is not null && ItemType == other.ItemType && SubType == other.SubType && Tier == other.Tier && Amount.Equals(other.Amount);

    public override bool Equals(object? other) => Equals(other as RewardData);

    public override int GetHashCode() => HashCode.Combine(ItemType, SubType, Tier, Amount);
}
