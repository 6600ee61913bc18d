namespace Quorvane.Lobby;

public enum ChapterRewardState
{
    Taken,
    Ready,

    /// <summary>Reached, but earlier rewards must be taken first.</summary>
    AfterOthers,

    Ahead,
}

/// <summary>The chapter rewards of the next reward's area, or of the last area once all are taken.</summary>
public sealed class ChapterRewardTrack(StageManager stages, ItemManager items)
{
    private const int WavesPerMilestone = 5;

    public int Area { get; private set; } = -1;

    public IReadOnlyList<ChapterRewardData> Rewards { get; private set; } = [];

    /// <summary>The hero may be areas ahead of the next reward.</summary>
    public bool HasHero => StageManager.GetMainArea(stages.GetHighestStageChapter()) == Area;

    /// <summary>Index of the next reward to take, or of the last one.</summary>
    public int NextIndex => Math.Min(TakenCount - Rewards[0].Key, Rewards.Count - 1);

    private int TakenCount => stages.Record?.LatestChapterReward ?? 0;

    public void Refresh()
    {
        var rewards = stages.Definitions.ChapterRewards;
        Area = rewards[Math.Min(TakenCount, rewards.Count - 1)].Area;
        Rewards = stages.Definitions.GetChapterRewardDataList(Area);
    }

    public ChapterRewardState StateOf(ChapterRewardData reward) => (reward.Key.CompareTo(TakenCount), stages.CheckChapterReward(reward.Key)) switch
    {
        ( < 0, _) => ChapterRewardState.Taken,
        (0, true) => ChapterRewardState.Ready,
        (_, true) => ChapterRewardState.AfterOthers,
        _ => ChapterRewardState.Ahead,
    };

    /// <summary>The player's position on the road: 0 at the first reward, 1 at the second, below 0 before the first.</summary>
    public float GetProgress()
    {
        var passedCount = Rewards.Count(reward => stages.CheckChapterReward(reward.Key));
        return passedCount == Rewards.Count ? passedCount - 1 : PositionOf(Math.Max(StageBefore(passedCount), stages.GetHighestStageToInt()), passedCount);
    }

    /// <summary>Every fifth wave between the rewards, with its position on the road.</summary>
    public IEnumerable<ChapterMilestone> GetMilestones()
    {
        for (var nextIndex = 0; nextIndex < Rewards.Count; nextIndex++)
        {
            var (chapter, endWave) = (Rewards[nextIndex].Chapter, Rewards[nextIndex].Wave);
            for (var wave = WavesPerMilestone; wave < endWave; wave += WavesPerMilestone)
            {
                var stage = stages.GetStageToInt(chapter, wave);
                if (stage > StageBefore(nextIndex))
                    yield return new ChapterMilestone(PositionOf(stage, nextIndex), Constants.StringUtils.GetChapterString(chapter, wave),
                        stages.GetHighestStageToInt() >= stage);
            }
        }
    }

    public void Take(ChapterRewardData reward)
    {
        if (StateOf(reward) != ChapterRewardState.Ready)
            return;
        var granted = items.Add(reward.Rewards, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.ChapterReward, isMerge: true);
        stages.GetChapterReward();
        stages.CheckBadge();
        Notices.Current?.ShowRewards(granted);
    }

    private float PositionOf(int stage, int nextIndex) =>
        nextIndex - 1 + (float)(stage - StageBefore(nextIndex)) / (StageOf(Rewards[nextIndex]) - StageBefore(nextIndex));

    /// <summary>The stage where the road to that reward begins.</summary>
    private int StageBefore(int index) => index > 0 ? StageOf(Rewards[index - 1]) : stages.GetStageToInt(Rewards[0].Chapter, 0);

    private int StageOf(ChapterRewardData reward) => stages.GetStageToInt(reward.Chapter, reward.Wave);
}
