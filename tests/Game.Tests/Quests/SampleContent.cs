namespace Quorvane.Tests.Quests;

/// <summary>A content with one quest that is done and one that isn't.</summary>
internal sealed class SampleContent : IContentQuestHandler
{
    private readonly Subject<Unit> _refresh = new();
    private readonly Quest[] _quests = [new(3, 4), new(10, 4)];

    public Observable<Unit> OnRefresh => _refresh;

    public IReadOnlyList<IContentQuest> GetSortedQuests() => [.. _quests.OrderBy(static quest => quest.IsGet())];

    public IReadOnlyList<ItemBase> ClaimAllCompleted()
    {
        var done = _quests.Where(static quest => quest.CanClaim()).ToArray();
        foreach (var quest in done)
            quest.Record.IsGet = true;
        _refresh.OnNext(Unit.Default);
        return Main.Instance.Get<ItemManager>().Add(done.SelectMany(static quest => quest.Reward),
            ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
    }

    public TimeSpan GetResetRemainTime() => TimeSpan.FromHours(30);

    public void Dispose() => _refresh.Dispose();

    private sealed class Quest(int goal, int progress) : IContentQuest
    {
        public QuestSaveData Record { get; } = new() { Progress = progress };
        public BigInteger Goal => goal;
        public QuestType Type => QuestType.None;
        public ResetCycle ResetCycle => ResetCycle.Weekly;
        public int SubType => -1;
        public bool IsAchieve => true;
        public IReadOnlyList<ItemBase> Reward { get; } = [new CurrencyItem(CurrencyType.Gem, 50)];

        public string GetTitle() => $"Reach stage {goal}";

        public bool CanClaim() => !Record.IsGet && progress >= goal;

        public IQuestSaveData GetSaveData() => Record;

        public BigInteger GetCurrentGoal() => Goal;

        public bool IsLocked() => false;

        public void CheckBadge()
        {
        }
    }
}
