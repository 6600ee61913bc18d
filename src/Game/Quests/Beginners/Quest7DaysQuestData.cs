namespace Quorvane.Quests;

/// <summary>A quest of the first seven days: a row of its table, bound to the player's progress.</summary>
public sealed class Quest7DaysQuestData(
    string? key, BigInteger goal, QuestType type, int subType, RewardData reward, int eventPoint, int days, bool daysLock, int order,
    ViewLocale gotoLocale, bool isAchieve) : IQuestData
{
    private Quest7DaysQuestSaveData? _saveData;
    private Func<int>? _openDays;

    public string Key { get; } = key ?? "";
    public BigInteger Goal { get; } = goal;
    public QuestType Type { get; } = type;
    public int SubType { get; } = subType;
    public RewardData Reward { get; } = reward;

    /// <summary>The event points it gives.</summary>
    public int EventPoint { get; } = eventPoint;

    /// <summary>The day that it belongs to, from 1 to 7.</summary>
    public int Days { get; } = days;

    public int Order { get; } = order;
    public ViewLocale GotoLocale { get; } = gotoLocale;
    public bool IsAchieve { get; } = isAchieve;
    public ResetCycle ResetCycle => ResetCycle.None;
    public ReactiveProperty<bool> IsBadge { get; } = new();

    public bool IsOpen => _openDays is not null && _openDays() >= Days;

    public void Bind(Quest7DaysQuestSaveData saveData, Func<int> openDays) => (_saveData, _openDays) = (saveData, openDays);

    public IQuestSaveData? GetSaveData() => _saveData;

    public BigInteger GetCurrentGoal() => Goal;

    /// <summary>Some quests count nothing before their day, others from the start.</summary>
    public bool IsLocked() => daysLock && !IsOpen;

    public void CheckBadge() => IsBadge.Value = this.IsCompleted() && !this.IsGet();

    public string GetTitle() => Type.GetQuestName(SubType, Goal);
}
