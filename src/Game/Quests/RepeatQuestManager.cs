namespace Quorvane.Quests;

/// <summary>Quests that last as long as the account. Each round has a higher goal.</summary>
public sealed class RepeatQuestManager(ItemManager itemManager) : IQuestHandler, ISaveHandler, IBadgeHandler
{
    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly Subject<Unit> _refresh = new();
    private IDisposable? _subscriptions;

    public IReadOnlyList<BasicQuestData> QuestDataTable { get; } = DataLoader.DataLoad<BasicQuestData>("Data/RepeatQuest");

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    public Observable<Unit> OnRefresh => _refresh;

    public IEnumerable<IQuestData> GetQuests() => QuestDataTable;

    public void CheckBadge() => _isBadge.Value = QuestDataTable.Any(quest => quest.IsBadge.Value);

    /// <summary>The rewards of all finished rounds, or else of the next one.</summary>
    public static IEnumerable<RewardData> GetRewards(BasicQuestData quest) => GetRoundRewards(quest, BigInteger.Max(1, quest.GetRemainClearCount()));

    /// <summary>How often claimed rounds granted that ability.</summary>
    public int CountGrants(AbilityType type) => QuestDataTable
        .Where(quest => quest.Reward.Exists(reward => reward.ItemType == ItemType.Ability && reward.SubType == type.ToString()))
        .Sum(static quest => (int)quest.TotalGet);

    /// <summary>Claims all finished rounds of all quests; returns what to show.</summary>
    public List<ItemBase> ClaimAllCompleted()
    {
        var finished = QuestDataTable.Where(quest => !quest.IsGet()).Select(quest => (Quest: quest, Rounds: quest.GetRemainClearCount()))
            .Where(entry => entry.Rounds > 0).ToList();
        var granted = itemManager.Add(finished.SelectMany(entry => GetRoundRewards(entry.Quest, entry.Rounds)),
            ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.RepeatQuestReward, isMerge: true);
        // Last, so a failure leaves rounds claimable.
        finished.ForEach(entry => RecordClaim(entry.Quest, entry.Rounds));
        CheckBadge();
        _refresh.OnNext(Unit.Default);
        return granted;
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        var record = saveData.PlayData.RepeatQuest ??= new RepeatQuestSaveData();
        var limits = QuestDataTable.ToDictionary(quest => quest.Key, quest => quest.MaxCompleteCount);
        // A raised limit reopens the quest.
        foreach (var quest in record.quests.Where(quest => quest.IsGet && quest.TotalGet < limits.GetValueOrDefault(quest.key ?? "")))
            quest.IsGet = false;
        _subscriptions?.Dispose();
        _subscriptions = QuestRecords.Bind(QuestDataTable, record.quests, CheckBadge);
    }

    public void Dispose()
    {
        _subscriptions?.Dispose();
        _isBadge.Dispose();
        _refresh.Dispose();
    }

    private static void RecordClaim(BasicQuestData quest, BigInteger rounds)
    {
        var record = (QuestSaveData)quest.GetSaveData()!;
        record.TotalGet += rounds;
        record.IsGet = quest.ResetCycle != ResetCycle.Repeat || quest.MaxCompleteCount > 0 && record.TotalGet >= quest.MaxCompleteCount;
        quest.CheckBadge();
    }

    private static IEnumerable<RewardData> GetRoundRewards(BasicQuestData quest, BigInteger rounds)
    {
        var factor = HasGrowingReward(quest.Type) ? SumOfRounds(quest.TotalGet + 1, rounds) : rounds;
        return quest.Reward.Select(reward => new RewardData(reward) { Amount = reward.Amount * factor });
    }

    /// <summary>The n-th level of a dungeon pays n times the first.</summary>
    private static bool HasGrowingReward(QuestType type) => Dungeon.Find(type) is { IsClearable: true };

    private static BigInteger SumOfRounds(BigInteger first, BigInteger count) => count * (2 * first + count - 1) / 2;
}
