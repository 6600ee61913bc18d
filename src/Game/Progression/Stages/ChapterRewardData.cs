namespace Quorvane.Progression;

/// <summary>What the player may claim on reaching a wave of a chapter.</summary>
public sealed record ChapterRewardData(int Key, int Area, int Chapter, int Wave, List<RewardData> Rewards);
