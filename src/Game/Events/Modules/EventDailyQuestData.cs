namespace Quorvane.Events;

/// <summary>An event quest that restarts every day.</summary>
public sealed class EventDailyQuestData(QuestType type, BigInteger goal, ViewLocale gotoLocale, params IReadOnlyList<ItemBase> rewards) : IContentQuest
{
    private EventDailyQuestEntrySaveData _saveData = new();
    private EventDailyQuestContent _content = null!;

    /// <summary>Other quest types that also count.</summary>
    public IReadOnlyList<QuestType> AltTypes { get; init; } = [];

    public bool IsAchieve { get; init; }
    public QuestType Type => type;
    public int SubType => -1;
    public BigInteger Goal => goal;
    public ResetCycle ResetCycle => ResetCycle.Daily;

    /// <summary>Once all main battles are won, leads to the fast ones.</summary>
    public ViewLocale GotoLocale => gotoLocale is ViewLocale.MainBattle && _content.HasWonAllChapters ? ViewLocale.MainPopupFastClear : gotoLocale;

    public IReadOnlyList<ItemBase> Reward => rewards;

    public void Bind(EventDailyQuestContent content, EventDailyQuestEntrySaveData record) => (_content, _saveData) = (content, record);

    public string GetTitle() => type switch
    {
        QuestType.Login => Lang.K.quest_daily_quest_Login,
        QuestType.PlayMainGame when _content.HasWonAllChapters => Lang.K.quest_EventFastBattles(goal),
        _ => type.GetQuestName(-1, goal),
    };

    public BigInteger GetCurrentGoal() => goal;

    public IQuestSaveData GetSaveData() => _saveData;

    public bool IsLocked() => !_content.IsActive();

    public bool CanClaim() => !IsLocked() && !_saveData.IsGet && this.IsCompleted();

    public void SetProgress(QuestType progressType, int subType, BigInteger progress)
    {
        if (progressType == type || AltTypes.Contains(progressType))
            IQuestData.ApplyProgress(this, type, subType, progress);
    }

    public void CheckBadge() => _content.CheckBadge();

    public void SetClaimed() => _saveData.IsGet = true;

    /// <summary>Restarts the quest; a bought round keeps the progress beyond the goal.</summary>
    public void Restart(bool keepsSurplus) =>
        (_saveData.Progress, _saveData.IsGet) = (keepsSurplus ? BigInteger.Max(0, _saveData.Progress - goal) : 0, false);
}

/// <summary>The quest to complete all others of the day.</summary>
public sealed class EventDailyQuestAllCompleteData(EventDailyQuestContent content, IReadOnlyList<ItemBase> rewards) : IContentQuest
{
    private readonly EventDailyQuestEntrySaveData _saveData = new();

    public BigInteger Goal => content.Quests.Count;
    public QuestType Type => QuestType.None;
    public int SubType => -1;
    public bool IsAchieve => true;
    public ResetCycle ResetCycle => ResetCycle.Daily;
    public IReadOnlyList<ItemBase> Reward => rewards;

    public string GetTitle() => Lang.K.quest_EventDailyQuestAllComplete;

    public BigInteger GetCurrentGoal() => Goal;

    public IQuestSaveData GetSaveData()
    {
        (_saveData.Progress, _saveData.IsGet) = (content.Quests.Count(static quest => quest.IsCompleted()), content.IsAllCompleteClaimed);
        return _saveData;
    }

    public bool IsLocked() => !content.IsActive();

    public bool CanClaim() => !IsLocked() && !content.IsAllCompleteClaimed && this.IsCompleted();

    /// <summary>Does nothing: the progress is derived from the other quests.</summary>
    public void SetProgress(QuestType type, int subType, BigInteger progress)
    {
    }

    public void CheckBadge() => content.CheckBadge();
}
