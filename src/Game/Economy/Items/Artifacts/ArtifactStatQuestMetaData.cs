namespace Quorvane.Economy;

/// <summary>A passive stat that grows each time its quest is completed.</summary>
public sealed class ArtifactStatQuestMetaData : ArtifactStatMetaData, IQuestData
{
    private ArtifactQuestSaveData? _saveData;

    public string QuestStringKey { get; set; } = "";

    /// <summary>Multiplied by the level; see <see cref="GetCurrentGoal"/>.</summary>
    public BigInteger Goal { get; set; }

    public QuestType Type { get; set; }
    public ResetCycle ResetCycle { get; set; }
    public int SubType { get; set; } = -1;
    public bool IsAchieve { get; set; }
    public int MaxLevel { get; set; }

    public IQuestSaveData? GetSaveData() => _saveData;

    public void SetSaveData(ArtifactQuestSaveData? saveData) => _saveData = saveData;

    public BigInteger GetCurrentGoal() => Goal * (_saveData?.Level ?? 0);

    public bool IsLocked() => Owner is not { IsActive: true };

    /// <summary>The artifact list shows the badge, not the quest.</summary>
    public void CheckBadge()
    {
    }

    public override ArtifactStatMetaData Clone() => CopyTo(new ArtifactStatQuestMetaData
    {
        QuestStringKey = QuestStringKey,
        Goal = Goal,
        Type = Type,
        ResetCycle = ResetCycle,
        SubType = SubType,
        IsAchieve = IsAchieve,
        MaxLevel = MaxLevel,
    });
}
