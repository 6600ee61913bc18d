namespace Quorvane.Progression;

public sealed partial class RuneExcavationManager
{
    /// <summary>The highest level whose reward has been taken; the first level has none.</summary>
    public int ClaimedLevel => Math.Max(_save.ClaimedRewardLevel, 1);

    /// <summary>0 when everything has been taken.</summary>
    public int NextRewardLevel => ClaimedLevel < RuneExcavationBalance.MaxLevel ? ClaimedLevel + 1 : 0;

    /// <summary>The excavations still needed for the next reward.</summary>
    public int PointToNextReward =>
        NextRewardLevel == 0 ? 0 : Math.Max(0, RuneExcavationBalance.LevelExpTable[ClaimedLevel] - ExcavationCount);

    public bool HasClaimableReward => NextRewardLevel > 0 && NextRewardLevel <= LevelIndex + 1;

    /// <summary>A reward that can't be granted stays claimable.</summary>
    public List<ItemBase> ClaimNextLevelReward()
    {
        if (!HasClaimableReward)
            return [];
        var granted = itemManager.Add([RuneExcavationBalance.LevelRewards[NextRewardLevel]],
            ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.RuneExcavationLevelReward, isMerge: true);
        if (granted.Count == 0)
            return [];
        _save.ClaimedRewardLevel = NextRewardLevel;
        CheckBadge();
        RequestSave();
        return granted;
    }
}
