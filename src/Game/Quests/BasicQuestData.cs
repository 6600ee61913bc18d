namespace Quorvane.Quests;

/// <summary>A daily, weekly or repeatable quest: a row of its table, bound to the player's progress.</summary>
public sealed class BasicQuestData(
    string? key, QuestType type, int subType, ResetCycle resetCycle, List<RewardData>? reward,
    int goal, int increaseGoal, int point, string? titleKey, int order, ViewLocale gotoLocale, int maxCompleteCount, bool isAchieve)
    : IQuestData
{
    private QuestSaveData? _saveData;

    public string Key { get; } = key ?? "";
    public QuestType Type { get; } = type;
    public int SubType { get; } = subType;
    public ResetCycle ResetCycle { get; } = resetCycle;
    public List<RewardData> Reward { get; } = reward ?? [];
    public BigInteger Goal { get; } = goal;

    /// <summary>What each claimed round adds to the goal.</summary>
    public BigInteger IncreaseGoal { get; } = increaseGoal;

    /// <summary>Points for the daily and the weekly track.</summary>
    public int Point { get; } = point;

    public int Order { get; } = order;
    public ViewLocale GotoLocale { get; } = gotoLocale;

    /// <summary>Rounds that can be claimed; below 1 means any number.</summary>
    public int MaxCompleteCount { get; } = maxCompleteCount;

    public bool IsAchieve { get; } = isAchieve;
    public ReactiveProperty<bool> IsBadge { get; } = new();

    /// <summary>Rounds that have been claimed.</summary>
    public BigInteger TotalGet => _saveData?.TotalGet ?? 0;

    public void SetQuestData(QuestSaveData data) => _saveData = data;

    public IQuestSaveData? GetSaveData() => _saveData;

    public void CheckBadge() => IsBadge.Value = this.IsCompleted() && !this.IsGet();

    public bool IsLocked() => false;

    public BigInteger GetCurrentGoal() => ResetCycle == ResetCycle.Repeat ? Goal + IncreaseGoal * TotalGet : Goal;

    /// <summary>How many rounds can be claimed now.</summary>
    public BigInteger GetRemainClearCount()
    {
        var progress = this.GetProgress();
        if (ResetCycle != ResetCycle.Repeat)
            return !this.IsGet() && progress >= Goal ? 1 : 0;
        if (progress < Goal)
            return 0;
        // Without a growing goal the first round is the only one.
        var reachedRounds = IncreaseGoal.IsZero ? 1 : 1 + (progress - Goal) / IncreaseGoal;
        return (MaxCompleteCount >= 1 ? BigInteger.Min(reachedRounds, MaxCompleteCount) : reachedRounds) - TotalGet;
    }

    public string GetTitle() => Lang.GetStringFromKey(titleKey, TitleArgument());

    private object TitleArgument() => Type switch
    {
        QuestType.SwordMaster => SkillName.Sword_2.GetSkillName(),
        QuestType.ArrowMaster => SkillName.Arrow_2.GetSkillName(),
        QuestType.ShieldMaster => SkillName.Shield_2.GetSkillName(),
        QuestType.DaggerMaster => SkillName.Dagger_2.GetSkillName(),
        QuestType.FireMaster => SkillName.Meteor.GetSkillName(),
        QuestType.IceMaster => SkillName.FrozenOrb.GetSkillName(),
        QuestType.LightningMaster => SkillName.LightningStorm.GetSkillName(),
        QuestType.WindMaster => SkillName.Hurricane.GetSkillName(),
        QuestType.LightMaster => SkillName.JudgmentOfLight.GetSkillName(),
        QuestType.DarkMaster => SkillName.BlackHole.GetSkillName(),
        >= QuestType.Fire_Ice_Master and <= QuestType.Light_Dark_Master => GetCombinedSkill().GetSkillName(),
        >= QuestType.GetSword and <= QuestType.GetSAmulet => ((Tier)SubType).GetName(),
        _ => Goal,
    };

    /// <summary>The combined skill is named after both elements.</summary>
    private SkillName GetCombinedSkill() => Enum.Parse<SkillName>(Type.ToString()[..^"_Master".Length]);
}
