namespace Quorvane.Lobby;

public enum ChapterRewardState
{
    Taken,
    Ready,

    /// <summary>Reached, but those before it come first.</summary>
    AfterOthers,

    Ahead,
}

/// <summary>The chapter rewards of one area: that of the next reward, or the last one when all are taken.</summary>
public sealed class ChapterRewardTrack(StageManager stages, ItemManager items)
{
    public int Area { get; private set; } = -1;

    public IReadOnlyList<ChapterRewardData> Rewards { get; private set; } = [];

    /// <summary>The place of the reward to take next, or the last one.</summary>
    public int Next => Math.Min(Taken - Rewards[0].Key, Rewards.Count - 1);

    private int Taken => stages.Record?.LatestChapterReward ?? 0;

    public void Refresh()
    {
        var all = stages.Stages.ChapterRewards;
        Area = all[Math.Min(Taken, all.Count - 1)].Area;
        Rewards = stages.Stages.GetChapterRewardDataList(Area);
    }

    public ChapterRewardState StateOf(ChapterRewardData reward) => (reward.Key.CompareTo(Taken), stages.CheckChapterReward(reward.Key)) switch
    {
        ( < 0, _) => ChapterRewardState.Taken,
        (0, true) => ChapterRewardState.Ready,
        (_, true) => ChapterRewardState.AfterOthers,
        _ => ChapterRewardState.Ahead,
    };

    /// <summary>How many of the rewards the player has passed, with the way to the next one as a part; below 0 before the first.</summary>
    public float GetProgress()
    {
        var passed = Rewards.Count(reward => stages.CheckChapterReward(reward.Key));
        if (passed == Rewards.Count)
            return passed - 1;
        var from = passed > 0 ? StageOf(Rewards[passed - 1]) : stages.GetStageToInt(Rewards[0].Chapter, 0);
        return passed - 1 + (float)Math.Max(0, stages.GetHighestStageToInt() - from) / (StageOf(Rewards[passed]) - from);
    }

    public void Take(ChapterRewardData reward)
    {
        if (StateOf(reward) != ChapterRewardState.Ready)
            return;
        var granted = items.Add(reward.Rewards, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.ChapterReward, isMerge: true);
        stages.GetChapterReward();
        stages.CheckBadge();
        Notices.Current?.Rewards(granted);
    }

    private int StageOf(ChapterRewardData reward) => stages.GetStageToInt(reward.Chapter, reward.Wave);
}
