namespace Quorvane.Registry;

/// <summary>A quest's definition and progress.</summary>
public interface IQuestData
{
    BigInteger Goal { get; }

    QuestType Type { get; }

    ResetCycle ResetCycle { get; }

    /// <summary>A narrower kind within the type; -1 when there is none.</summary>
    int SubType { get; }

    /// <summary>Whether the best value counts, not the sum.</summary>
    bool IsAchieve { get; }

    IQuestSaveData? GetSaveData();

    void CheckBadge();

    /// <summary>What the progress is compared with now.</summary>
    BigInteger GetCurrentGoal();

    bool IsLocked();

    void SetProgress(QuestType type, int subType, BigInteger progress) => ApplyProgress(this, type, subType, progress);

    void Init()
    {
        if (GetSaveData() is not { } record)
            return;
        record.Init();
        CheckBadge();
    }

    /// <summary>Applies progress that counts for the quest. Nothing is stored for types with a calculator.</summary>
    static bool ApplyProgress(IQuestData quest, QuestType type, int subType, BigInteger progress)
    {
        if (quest.IsLocked() || quest.GetSaveData() is not { } record || type != quest.Type || subType != quest.SubType)
            return false;
        if (!QuestDataExtension.HasQuestProgressCalculator(type))
        {
            if (quest.IsAchieve && quest.GetProgress() >= progress)
                return false;
            record.Progress = quest.IsAchieve ? progress : record.Progress + progress;
        }
        quest.CheckBadge();
        return true;
    }
}
