namespace Quorvane.Quests;

/// <summary>The reward for reaching a number of points.</summary>
public sealed record ProgressQuestData(int Goal, RewardData Reward);

/// <summary>Rewards for collecting points. Each step pays once, until the points are reset.</summary>
public sealed class ProgressQuestTrack(
    ItemManager itemManager, ItemTrace trace, int maxPoint, Func<int> points, Func<int, bool> isTaken, Action<int> markTaken, ProgressQuestData[] steps)
{
    /// <summary>The points that fill the gauge.</summary>
    public int MaxPoint { get; } = maxPoint;

    public IReadOnlyList<ProgressQuestData> Steps => steps;

    public int Points => points();

    public bool HasClaimableReward => Enumerable.Range(0, steps.Length).Any(CanClaim);

    public bool IsAllTaken => Enumerable.Range(0, steps.Length).All(isTaken);

    public bool IsTaken(int index) => isTaken(index);

    public bool CanClaim(int index) => steps[index].Goal <= Points && !isTaken(index);

    /// <summary>Claims every step reached; returns what to show.</summary>
    public List<ItemBase> Claim()
    {
        var reached = Enumerable.Range(0, steps.Length).Where(CanClaim).ToList();
        if (reached.Count == 0)
            return [];
        var granted = itemManager.Add(reached.Select(index => steps[index].Reward), ActionLogType.Reward, ActionLogDetailType.Reward, trace, isMerge: true);
        reached.ForEach(markTaken);
        return granted;
    }
}
