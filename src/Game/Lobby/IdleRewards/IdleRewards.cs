namespace Quorvane.Lobby;

/// <summary>What the hero earns while nobody plays.</summary>
public sealed class IdleRewards(StageManager stages, ItemManager items, QuestManager quests)
{
    public long MaxTime => stages.GetMaxIdleTime();

    /// <summary>How long the rewards have been piling up, in milliseconds.</summary>
    public long Time => stages.GetIdleTime();

    /// <summary>Whether any reward is due.</summary>
    public bool IsDue => stages.GetDueIdleTime() > 0;

    public int GoldPerHour => stages.Definitions.GetIdleRewardGoldPerHour(Chapter, RewardFactor, true);

    public int ShardsPerHour => stages.Definitions.GetIdleRewardEquipStonePerHour(Chapter, RewardFactor, true);

    private int Chapter => stages.GetHighestStageChapter();

    private static float RewardFactor => AdManager.Instance.HasRemoveAd() ? BattleStageDataManager.RemoveAdBonus : 1;

    /// <summary>What is due now; empty when it is too early.</summary>
    public IdleReward Draw()
    {
        var dueTime = stages.GetDueIdleTime();
        // Time that isn't paid yet carries over, however often the player looks.
        return new IdleReward(stages.Definitions.GetIdleRewardData(Chapter, dueTime, true, AdManager.Instance.HasRemoveAd(), false),
            TimeUtils.GetCurrentTime() - (Time < MaxTime ? Time - dueTime : 0));
    }

    /// <summary>Grants what was drawn; returns what to show.</summary>
    public IReadOnlyList<ItemBase> Grant(IdleReward reward)
    {
        if (reward.Items.Count == 0)
            return [];
        var granted = items.Add(reward.Items, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.StageFastClear, isMerge: true);
        stages.SetStageFastClearTime(reward.PaidUntil);
        quests.UpdateProgress(QuestType.GetFastBattle, 1);
        stages.CheckBadgeStageFastClear();
        return granted;
    }
}

/// <summary>Idle rewards not yet granted.</summary>
/// <param name="PaidUntil">Start time of the next rewards.</param>
public sealed record IdleReward(IReadOnlyList<ItemBase> Items, long PaidUntil);
