namespace Quorvane.Lobby;

/// <summary>What the hero earns while nobody plays.</summary>
public sealed class IdleRewards(StageManager stages, ItemManager items, QuestManager quests)
{
    private static long Now => TimeUtils.GetCurrentTime();

    public long MostTime => stages.GetMaxIdleTime();

    /// <summary>How long the rewards have been piling up, in milliseconds.</summary>
    public long Time => stages.GetLastGetIdleTime() is var last && last == 0 ? 0 : Math.Clamp(Now - last, 0, MostTime);

    public int GoldPerHour => stages.Stages.GetIdleRewardGoldPerHour(Chapter, 1, true);

    public int EquipStonesPerHour => stages.Stages.GetIdleRewardEquipStonePerHour(Chapter, 1, true);

    private int Chapter => stages.GetHighestStageChapter();

    /// <summary>Grants what is due, and begins to count anew; empty when it is too early.</summary>
    public IReadOnlyList<ItemBase> Collect()
    {
        var due = stages.Stages.GetIdleRewardData(Chapter, Time, true, AdManager.Instance.HasRemoveAd(), false);
        if (due.Count == 0)
            return [];
        var granted = items.Add(due, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.StageFastClear, isMerge: true);
        stages.SetStageFastClearTime(Now);
        quests.UpdateProgress(QuestType.GetFastBattle, 1);
        stages.CheckBadgeStageFastClear();
        return granted;
    }
}
