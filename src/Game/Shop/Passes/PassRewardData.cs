namespace Quorvane.Shop;

/// <summary>A step of a pass: its goal, the rewards for everybody, and those for buyers.</summary>
public sealed record PassRewardData(BigInteger Goal, IReadOnlyList<ItemBase> FreeRewards, IReadOnlyList<ItemBase> PremiumRewards);

/// <summary>The repeating reward for buyers beyond the last step.</summary>
public sealed record ExtraRewardData(int StepGoal, int MaxCount, IReadOnlyList<ItemBase> Rewards);
