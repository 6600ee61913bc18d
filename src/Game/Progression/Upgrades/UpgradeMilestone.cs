namespace Quorvane.Progression;

/// <summary>Every tenth level: a reward, or the next tier.</summary>
public sealed record UpgradeMilestone(bool IsTierUp, IReadOnlyList<ItemBase> Rewards);
