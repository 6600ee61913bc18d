namespace Quorvane.Quests;

/// <summary>The quests of the day and of the week. Each claimed one gives points for both tracks.</summary>
public sealed class DailyQuestManager : IQuestHandler, ISaveHandler, IDailyResetHandler, IWeeklyResetHandler, IBadgeHandler
{
    private readonly ItemManager _itemManager;
    private readonly QuestManager _questManager;
    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly Subject<Unit> _refresh = new();
    private DailyQuestSaveData _saveData = new();
    private IDisposable? _subscriptions;

    public DailyQuestManager(ItemManager itemManager, QuestManager questManager)
    {
        (_itemManager, _questManager) = (itemManager, questManager);
        var pointsPerDay = QuestDataTable.Sum(static quest => quest.Point);
        DailyTrack = new(itemManager, ItemTrace.DailyQuestDailyProgress, pointsPerDay,
            () => _saveData.DailyProgress, index => _saveData.GetDailyValue(index), index => _saveData.SetDailyValue(index, true),
            [
                new(20, new(CurrencyType.EquipCommonKey, 2)),
                new(40, new(CurrencyType.Energy, 10)),
                new(60, new(CurrencyType.Gem, 50)),
                new(80, new(CurrencyType.EquipmentRecipe, 2)),
                new(100, new(CurrencyType.EquipGoldenKey, 1)),
                new(120, ArtifactBoxes(3)),
            ]);
        WeeklyTrack = new(itemManager, ItemTrace.DailyQuestWeeklyProgress, 7 * pointsPerDay,
            () => _saveData.WeeklyProgress, index => _saveData.GetWeeklyValue(index), index => _saveData.SetWeeklyValue(index, true),
            [
                new(140, new(CurrencyType.EquipCommonKey, 10)),
                new(280, new(CurrencyType.Energy, 50)),
                new(420, new(CurrencyType.Gem, 250)),
                new(560, new(CurrencyType.EquipmentRecipe, 10)),
                new(700, new(CurrencyType.EquipGoldenKey, 10)),
                new(840, ArtifactBoxes(20)),
            ]);
    }

    public IReadOnlyList<BasicQuestData> QuestDataTable { get; } = DataLoader.DataLoad<BasicQuestData>("Data/DailyQuest");

    public ProgressQuestTrack DailyTrack { get; }

    public ProgressQuestTrack WeeklyTrack { get; }

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    public Observable<Unit> OnRefresh => _refresh;

    public IEnumerable<IQuestData> GetQuests() => QuestDataTable;

    /// <summary>Claims a quest. No reward popup: its points fly into the gauges.</summary>
    public void GetDailyQuest(BasicQuestData quest)
    {
        if (quest.GetRemainClearCount() < 1 || quest.GetSaveData() is not QuestSaveData record)
            return;
        var granted = _itemManager.Add(quest.Reward, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.DailyQuestReward, isMerge: true);
        granted.ForEach(item => item.Dispose());
        record.IsGet = true;
        record.TotalGet++;
        _saveData.DailyProgress += quest.Point;
        _saveData.WeeklyProgress += quest.Point;
        _questManager.UpdateProgress(QuestType.DailyQuestClear, quest.Point);
        quest.CheckBadge();
        Refresh();
    }

    public void GetAllDailyProgressReward() => Claim(DailyTrack);

    public void GetAllWeeklyProgressReward() => Claim(WeeklyTrack);

    public void CheckBadge() =>
        _isBadge.Value = QuestDataTable.Any(quest => quest.IsBadge.Value) || DailyTrack.HasClaimableReward || WeeklyTrack.HasClaimableReward;

    public void DailyReset(long resetTime)
    {
        if (_saveData.DailyReset >= resetTime)
            return;
        _questManager.ResetQuest(this, ResetCycle.Daily);
        _saveData.DailyProgressReset();
        _saveData.DailyReset = resetTime;
        Refresh();
    }

    public void WeeklyReset(long resetTime)
    {
        if (_saveData.WeeklyReset >= resetTime)
            return;
        _questManager.ResetQuest(this, ResetCycle.Weekly);
        _saveData.WeeklyProgressReset();
        _saveData.WeeklyReset = resetTime;
        Refresh();
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _saveData = saveData.PlayData.DailyQuest ??= new DailyQuestSaveData();
        _subscriptions?.Dispose();
        _subscriptions = QuestRecords.Bind(QuestDataTable, _saveData.quests, CheckBadge);
    }

    public void Dispose()
    {
        _subscriptions?.Dispose();
        _isBadge.Dispose();
        _refresh.Dispose();
    }

    private static RewardData ArtifactBoxes(int amount) =>
        new(ItemType.ArtifactBox, nameof(ArtifactBoxTier.Unknown), amount, Tier.None, 0);

    private void Claim(ProgressQuestTrack track)
    {
        if (track.Claim() is { Count: > 0 } rewards)
            Notices.Current?.ShowRewards(rewards);
        Refresh();
    }

    private void Refresh()
    {
        CheckBadge();
        _refresh.OnNext(Unit.Default);
    }
}
