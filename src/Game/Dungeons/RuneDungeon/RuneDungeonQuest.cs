namespace Quorvane.Dungeons;

/// <summary>A weekly goal: a number of runs, or a stage to reach in one.</summary>
public sealed class RuneDungeonQuest(string key, int order, QuestType type, int goal, Func<bool> isLocked) : IContentQuest
{
    public string Key => key;

    public int Order => order;

    public QuestType Type => type;

    public BigInteger Goal => goal;

    public bool IsAchieve => type == QuestType.ReachRuneDungeonStage;

    public int SubType => -1;

    /// <summary>The dungeon resets them together with its ranking.</summary>
    public ResetCycle ResetCycle => ResetCycle.None;

    public IReadOnlyList<ItemBase> Reward { get; } = [RuneDungeonQuestTable.CreateQuestReward()];

    public QuestSaveData Record { get; private set; } = new() { key = key };

    public void Bind(QuestSaveData record) => Record = record;

    public IQuestSaveData GetSaveData() => Record;

    public string GetTitle() => type.GetQuestName(-1, Goal);

    public BigInteger GetCurrentGoal() => Goal;

    public bool CanClaim() => this.IsCompleted() && !Record.IsGet;

    public bool IsLocked() => isLocked();

    /// <summary>Does nothing: the dungeon checks all quests for its own badge, and screens read them every frame.</summary>
    public void CheckBadge()
    {
    }
}
