namespace Quorvane.Events;

public sealed class EventRewardTrackSlotData
{
    /// <summary>The rewards; the player chooses among several.</summary>
    public List<RewardData> Options { get; set; } = [];

    public bool ApplyLapMultiplier { get; set; } = true;

    /// <summary>One reward for each lap, in place of the options.</summary>
    public List<RewardData>? RewardsByLap { get; set; }

    public bool HasLapRewards => RewardsByLap is { Count: > 0 };
    public bool IsChoice => !HasLapRewards && Options.Count > 1;

    /// <summary>Laps beyond the last reward repeat it.</summary>
    public IReadOnlyList<RewardData> GetOptions(int lap) =>
        RewardsByLap is { Count: > 0 } rewards ? [rewards[Math.Clamp(lap, 1, rewards.Count) - 1]] : Options;
}
