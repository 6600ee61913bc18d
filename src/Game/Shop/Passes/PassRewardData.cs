namespace Quorvane.Shop;

/// <summary>A step of a pass: how far to go for it, what everybody gets there, and what the buyer of the pass gets as well.</summary>
public sealed record PassRewardData(BigInteger Goal, IReadOnlyList<ItemBase> FreeRewards, IReadOnlyList<ItemBase> PremiumRewards);

/// <summary>What the buyer of a pass gets again and again beyond its last step.</summary>
public sealed record ExtraRewardData(int StepGoal, int MaxCount, IReadOnlyList<ItemBase> Reward);
