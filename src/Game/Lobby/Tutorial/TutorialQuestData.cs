namespace Quorvane.Lobby;

/// <summary>Something that a beginner does once, counted like a quest.</summary>
/// <param name="index">The lesson that it belongs to.</param>
public sealed class TutorialQuestData(string key, int index, QuestType type, int subType, int goal, bool isAchieve) : IQuestData
{
    private QuestSaveData? _saveData;

    public string Key => key;
    public int Index => index;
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
