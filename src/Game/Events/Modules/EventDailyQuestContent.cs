namespace Quorvane.Events;

/// <summary>An event's daily quests. Once all are claimed, gems buy another round.</summary>
public sealed class EventDailyQuestContent : EventContent, IEventQuestHandler, IEventDailyResettable
{
    private readonly EventServices _services;
    private readonly IReadOnlyList<EventDailyQuestData> _quests;
    private EventDailyQuestSaveData _saveData = new();

    public EventDailyQuestContent(EventServices services, IReadOnlyList<EventDailyQuestData> quests, IReadOnlyList<ItemBase> allCompleteRewards)
    {
        (_services, _quests) = (services, quests);
        AllCompleteQuest = new EventDailyQuestAllCompleteData(this, allCompleteRewards);
    }

    /// <summary>The quests, except those in places the player can't enter.</summary>
    public IReadOnlyList<EventDailyQuestData> Quests =>
        [.. _quests.Where(quest => !_services.Locks.IsLocked(quest.GotoLocale))];

    public EventDailyQuestAllCompleteData AllCompleteQuest { get; }

    public int ResetGemPrice { get; init; } = 500;

    /// <summary>Rounds that can be bought in a day.</summary>
    public int ResetDailyLimit { get; init; } = 3;

    public required ItemTrace RewardTrace { get; init; }

    public required ItemTrace ResetTrace { get; init; }

    public bool HasWonAllChapters => _services.Stages.HasWonAllChapters;

    public int ResetRemaining => Math.Max(0, ResetDailyLimit - _saveData.ResetCountToday);

    public bool IsAllCompleteClaimed => _saveData.AllCompleteGet;

    /// <summary>Whether everything is claimed, so another round can be bought.</summary>
    public bool CanReset => IsActive() && ResetRemaining > 0 && IsAllCompleteClaimed && Quests.All(static quest => quest.IsGet());

    public IEnumerable<IQuestData> GetQuests() => _quests;

    /// <summary>Claims a daily quest, or the one for completing them all; returns what to show.</summary>
    public List<ItemBase> Claim(IContentQuest quest)
    {
        if (!quest.CanClaim())
            return [];
        var granted = _services.Items.Add(quest.Reward.Select(static reward => reward.Clone()),
            ActionLogType.Reward, ActionLogDetailType.Reward, RewardTrace, isMerge: true);
        if (quest is EventDailyQuestData daily)
            daily.SetClaimed();
        else
            _saveData.AllCompleteGet = true;
        CheckBadge();
        return granted;
    }

    /// <summary>Claims all completed quests, then the one for completing them all; returns what to show.</summary>
    public List<ItemBase> ClaimAllCompleted() => _services.Items.Merge(Quests.Append<IContentQuest>(AllCompleteQuest).SelectMany(Claim));

    public bool TryResetWithGem()
    {
        if (!CanReset || !_services.Items.Use(CurrencyType.Gem, ResetGemPrice, ActionLogType.Action, ActionLogDetailType.Use, ResetTrace))
            return false;
        _saveData.ResetCountToday++;
        Restart(keepsSurplus: true);
        return true;
    }

    public void DailyReset(long resetTime)
    {
        if (_saveData.LastDailyResetTime >= resetTime)
            return;
        (_saveData.LastDailyResetTime, _saveData.ResetCountToday) = (resetTime, 0);
        Restart(keepsSurplus: false);
    }

    public override void CreateSaveData(EventSaveData record)
    {
        _saveData = record.DailyQuest ??= new EventDailyQuestSaveData();
        if (_saveData.Quests?.Count != _quests.Count)
            (_saveData.Quests, _saveData.AllCompleteGet) = ([.. _quests.Select(static _ => new EventDailyQuestEntrySaveData())], false);
        foreach (var (quest, entry) in _quests.Zip(_saveData.Quests))
            quest.Bind(this, entry);
        CountLogin();
    }

    public override void ResetSaveData(EventSaveData record, int newVersion) =>
        record.DailyQuest = new EventDailyQuestSaveData { LastDailyResetTime = _saveData.LastDailyResetTime };

    public override void OnActiveChanged(bool isActive) => CountLogin();

    protected override bool HasBadge() => AllCompleteQuest.CanClaim() || Quests.Any(static quest => quest.CanClaim());

    private void Restart(bool keepsSurplus)
    {
        foreach (var quest in _quests)
            quest.Restart(keepsSurplus);
        _saveData.AllCompleteGet = false;
        CountLogin();
    }

    /// <summary>Playing today counts as logging in.</summary>
    private void CountLogin()
    {
        foreach (var quest in _quests)
            quest.SetProgress(QuestType.Login, -1, quest.Goal);
        CheckBadge();
    }
}
