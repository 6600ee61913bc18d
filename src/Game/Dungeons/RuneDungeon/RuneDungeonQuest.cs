namespace Quorvane.Dungeons;

/// <summary>A goal of the week: so many runs, or a stage to reach in one of them.</summary>
public sealed class RuneDungeonQuest(string key, int order, QuestType type, int goal, Func<bool> isLocked) : IContentQuest
{
    private QuestSaveData _record = new() { key = key };

    public string Key => key;

    public int Order => order;

    public QuestType Type => type;

    public BigInteger Goal => goal;

    public bool IsAchieve => type == QuestType.ReachRuneDungeonStage;

    public int SubType => -1;

    /// <summary>The dungeon begins them anew together with its ranking.</summary>
    public ResetCycle ResetCycle => ResetCycle.None;

    public IReadOnlyList<ItemBase> Reward { get; } = [RuneDungeonQuestTable.CreateQuestReward()];

    public QuestSaveData Record => _record;

    public void Bind(QuestSaveData record) => _record = record;

    public IQuestSaveData GetSaveData() => _record;

    public string GetTitle() => type.GetQuestName(-1, Goal);

    public BigInteger GetCurrentGoal() => Goal;

    public bool CanClaim() => this.IsCompleted() && !_record.IsGet;

    public bool IsLocked() => isLocked();

    /// <summary>The dungeon looks at all quests when it shows its badge, and screens read them each frame.</summary>
    public void CheckBadge()
    {
    }
}
