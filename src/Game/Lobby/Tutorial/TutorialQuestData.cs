namespace Quorvane.Lobby;

/// <summary>A one-time goal of a lesson, counted like a quest.</summary>
public sealed class TutorialQuestData(TutorialLesson lesson, QuestType type, int subType, int goal, bool isAchieve) : IQuestData
{
    private QuestSaveData? _saveData;

    public TutorialLesson Lesson => lesson;
    public string Key { get; } = lesson.ToString();
    public QuestType Type => type;
    public int SubType => subType;
    public BigInteger Goal => goal;
    public bool IsAchieve => isAchieve;
    public ResetCycle ResetCycle => ResetCycle.None;

    public void BindSaveData(QuestSaveData saveData) => _saveData = saveData;

    public IQuestSaveData? GetSaveData() => _saveData;

    public BigInteger GetCurrentGoal() => Goal;

    public bool IsLocked() => false;

    public void CheckBadge()
    {
    }
}
