namespace Quorvane.Quests;

/// <summary>The beginners' event: a set of quests for each of seven days, and thirty days to do them all.</summary>
public sealed class Quest7DaysEventManager : IQuestHandler, ISaveHandler, IDailyResetHandler, IBadgeHandler
{
    public const int Days = 7;

    private const long Duration = 30 * TimeUtils.OneDayMillisecond;

    private readonly ItemManager _itemManager;
    private readonly List<Quest7DaysQuestData> _quests = DataLoader.DataLoad<Quest7DaysQuestData>("Data/Quest7Days");
    private readonly ILookup<int, Quest7DaysQuestData> _questsByDay;
    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly Subject<Unit> _refresh = new();
    private Quest7DaysSaveData _saveData = new();
    private IDisposable? _subscriptions;

    public Quest7DaysEventManager(ItemManager itemManager)
    {
        _itemManager = itemManager;
        _questsByDay = _quests.ToLookup(quest => quest.Days);
        TotalTrack = new(itemManager, ItemTrace.Quest7DaysTotalReward, 700,
            () => (int)itemManager.Get(CurrencyType.Event7DayQuestPoint),
            index => _saveData.GetTotalValue(index), index => _saveData.SetTotalValue(index, true),
            [
                new(100, new(CurrencyType.EquipLegendaryKey, 2)),
                new(200, new(CurrencyType.EquipLegendaryKey, 2)),
                new(300, EquipmentReward(EquipmentKey.WeaponPromotion)),
                new(400, new(CurrencyType.EquipLegendaryKey, 3)),
                new(500, new(CurrencyType.EquipLegendaryKey, 3)),
                new(600, EquipmentReward(EquipmentKey.WeaponPromotion)),
                new(700, EquipmentReward(EquipmentKey.Sword_Superior_0)),
            ]);
    }

    public ProgressQuestTrack TotalTrack { get; }

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    public Observable<Unit> OnRefresh => _refresh;

    public bool HasEnded => GetEventRemainTime() < 0;

    public int GetOpenDays() => Math.Min(_saveData.CheckIn, Days);

    /// <summary>Milliseconds.</summary>
    public long GetEventRemainTime() => _saveData.StartTime + Duration - TimeUtils.GetCurrentTime();

    public IEnumerable<Quest7DaysQuestData> GetQuestData(int day) => _questsByDay[day];

    public IEnumerable<IQuestData> GetQuests() => _quests;

    public bool IsAllGet() => _quests.TrueForAll(quest => quest.IsGet()) && TotalTrack.IsAllTaken;

    /// <summary>Claims a quest; returns what to show.</summary>
    public List<ItemBase> ObtainQuest(Quest7DaysQuestData quest) => Obtain([quest]);

    /// <summary>Claims all completed quests of a day; returns what to show.</summary>
    public List<ItemBase> ObtainDayQuests(int day) => Obtain(_questsByDay[day]);

    /// <summary>Claims every reward reached; returns what to show.</summary>
    public List<ItemBase> ObtainTotalReward()
    {
        var granted = HasEnded ? [] : TotalTrack.Claim();
        Refresh();
        return granted;
    }

    public void CheckBadge() => _isBadge.Value = _quests.Exists(quest => quest.IsOpen && quest.IsBadge.Value) || TotalTrack.HasClaimableReward;

    public void DailyReset(long resetTime)
    {
        if (_saveData.Time >= resetTime)
            return;
        _saveData.CheckIn++;
        _saveData.Time = resetTime;
        foreach (IQuestData quest in _quests)
            quest.SetProgress(QuestType.Login, -1, 1);
        Refresh();
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _saveData = saveData.PlayDataExt.Quest7Days ??= new Quest7DaysSaveData();
        if (_saveData.StartTime == 0)
            _saveData.StartTime = TimeUtils.GetCurrentTime();
        _subscriptions?.Dispose();
        var subscriptions = new CompositeDisposable();
        foreach (var dayQuests in _questsByDay)
            BindDay(dayQuests, subscriptions);
        _subscriptions = subscriptions;
    }

    public void Dispose()
    {
        _subscriptions?.Dispose();
        _isBadge.Dispose();
        _refresh.Dispose();
    }

    private static RewardData EquipmentReward(EquipmentKey key) => new(ItemType.Equipments, key.ToString(), 1, Tier.A, 0);

    private void BindDay(IGrouping<int, Quest7DaysQuestData> dayQuests, CompositeDisposable subscriptions)
    {
        if (!_saveData.Quests.TryGetValue(dayQuests.Key, out var records))
            _saveData.Quests[dayQuests.Key] = records = [];
        QuestRecords.Align(records, record => record.key, dayQuests.Select(quest => quest.Key), key => new Quest7DaysQuestSaveData { key = key });
        foreach (var (quest, record) in dayQuests.Zip(records))
        {
            quest.Bind(record, GetOpenDays);
            quest.CheckBadge();
            subscriptions.Add(quest.IsBadge.Skip(1).Subscribe(_ => CheckBadge()));
        }
    }

    private List<ItemBase> Obtain(IEnumerable<Quest7DaysQuestData> quests)
    {
        var granted = new List<ItemBase>();
        foreach (var quest in quests.Where(quest => !HasEnded && quest.IsOpen && quest.IsCompleted() && !quest.IsGet()))
        {
            var items = _itemManager.Add([quest.Reward, new(CurrencyType.Event7DayQuestPoint, quest.EventPoint)],
                ActionLogType.Action, ActionLogDetailType.Reward, ItemTrace.Quest7DaysReward, isMerge: true);
            ((Quest7DaysQuestSaveData)quest.GetSaveData()!).IsGet = true;
            _itemManager.MakeTotalItemBase(granted, items, isMerge: true);
            quest.CheckBadge();
        }
        if (granted.Count > 0)
            Refresh();
        return granted;
    }

    private void Refresh()
    {
        CheckBadge();
        _refresh.OnNext(Unit.Default);
    }
}
