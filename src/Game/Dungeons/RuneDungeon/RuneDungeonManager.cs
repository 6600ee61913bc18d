namespace Quorvane.Dungeons;

/// <summary>The player's week in the rune dungeon: the best run counts on the board, and the damage of all runs earns rune pickaxes.</summary>
public sealed partial class RuneDungeonManager : ISaveHandler, IBadgeHandler, IQuestHandler, IContentQuestHandler, IWeeklyCountResetHandler, IContentLockBinder
{
    private readonly ItemManager _items;
    private readonly QuestManager _quests;
    private readonly SaveManager _saves;
    private readonly MailManager _mails;
    private readonly NetworkManager? _network;
    private readonly List<RuneDungeonQuest> _weeklyQuests;
    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly Subject<Unit> _refresh = new();
    private IContentLockManager? _locks;
    private WeeklyRankSettlement? _settlement;

    public RuneDungeonManager(ItemManager items, QuestManager quests, StageManager stages, SaveManager saves, MailManager mails, NetworkManager? network)
    {
        (_items, _quests, _saves, _mails, _network) = (items, quests, saves, mails, network);
        RankingCache = new PvpRankingCache(count => _network?.DbManager?.GetRankList(RankType.RuneDungeon, count) ?? Task.FromResult<List<RankData>>([]));
        _weeklyQuests = RuneDungeonQuestTable.CreateQuests(IsContentLocked);
        stages.Definitions.ContentRewards[BattleContents.Rune] =
            static (level, halfMinutes, isClear) => isClear ? RuneDungeonQuestTable.GetRunRewards(level, halfMinutes) : [];
    }

    /// <summary>Weekly rewards can be claimed.</summary>
    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    public Observable<Unit> OnRefresh => _refresh;

    public PvpRankingCache RankingCache { get; }

    public RuneDungeonSaveData Record { get; private set; } = new();

    public int CurrentDamageStep => Math.Clamp(Record.ClaimedDamageStep, 0, RuneDungeonQuestTable.DamageStepGoals.Count);

    public bool IsDamageRewardCompleted => CurrentDamageStep == RuneDungeonQuestTable.DamageStepGoals.Count;

    /// <summary>No runs while the results of a week are counted.</summary>
    public static bool IsSettlementLocked() => SubscribeData.RankingLocks.Value?.GetValueOrDefault(nameof(RankType.RuneDungeon)) is true;

    public bool IsContentLocked() => _locks?.IsLocked(ViewLocale.DungeonRune) is true;

    /// <summary>The best run's damage, in the form that boards store.</summary>
    public long GetBestLongScore() => Record.BestScore.Sign > 0 ? ((BigNumber)Record.BestScore).ToLongScore() : 0;

    /// <summary>After the last step, its goal stays.</summary>
    public BigInteger GetCurrentDamageGoal() =>
        RuneDungeonQuestTable.DamageStepGoals[Math.Min(CurrentDamageStep, RuneDungeonQuestTable.DamageStepGoals.Count - 1)];

    public bool CanClaimDamageReward() => !IsDamageRewardCompleted && Record.AccumulatedDamage >= GetCurrentDamageGoal();

    /// <summary>Grants the rewards of all steps reached; returns what to show.</summary>
    public List<ItemBase> ClaimDamageRewards()
    {
        var dueRewards = new List<ItemBase>();
        for (; CanClaimDamageReward(); Record.ClaimedDamageStep = CurrentDamageStep + 1)
            dueRewards.Add(RuneDungeonQuestTable.CreateDamageStepReward());
        if (dueRewards.Count == 0)
            return [];
        var granted = _items.Add(dueRewards, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.RuneDungeonDamageReward, isMerge: true);
        Refresh();
        return granted;
    }

    /// <summary>Counts a run that wasn't given up.</summary>
    /// <param name="stage">From 1.</param>
    public void ReportBattleResult(BigNumber totalDamage, int stage)
    {
        var damage = BigInteger.Max(0, totalDamage.ToBigInteger());
        Record.AccumulatedDamage += damage;
        Record.BestScore = BigInteger.Max(Record.BestScore, damage);
        Record.BestStage = Math.Max(Record.BestStage, stage);
        _quests.UpdateProgress(QuestType.ReachRuneDungeonStage, stage);
        _quests.UpdateProgress(QuestType.PlayRuneDungeon, 1);
        Refresh();
        _ = UploadRank();
    }

    public bool HasQuestReward => _weeklyQuests.Exists(static quest => quest.CanClaim());

    public IEnumerable<IQuestData> GetQuests() => _weeklyQuests;

    public IReadOnlyList<IContentQuest> GetSortedQuests() => _weeklyQuests.ClaimableFirst(static quest => quest.Order);

    public IReadOnlyList<ItemBase> ClaimAllCompleted()
    {
        var completed = _weeklyQuests.FindAll(static quest => quest.CanClaim());
        foreach (var quest in completed)
        {
            quest.Record.IsGet = true;
            quest.Record.TotalGet++;
        }
        var granted = _items.Add(completed.SelectMany(static quest => quest.Reward).Select(static reward => reward.Clone()),
            ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.RuneDungeonQuestReward, isMerge: true);
        Refresh();
        return granted;
    }

    public void CheckBadge() => _isBadge.Value = !IsContentLocked() && (CanClaimDamageReward() || HasQuestReward);

    public void SetContentLockManager(IContentLockManager contentLockManager) => _locks = contentLockManager;

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        Record = saveData.PlayDataExt.RuneDungeon ??= new RuneDungeonSaveData();
        foreach (var quest in _weeklyQuests)
        {
            if (Record.Quests?.Find(record => record.key == quest.Key) is { } record)
                quest.Bind(record);
        }
        Record.Quests = [.. _weeklyQuests.Select(static quest => quest.Record)];
        _settlement = new WeeklyRankSettlement(Record, GetWeekRank, SendReward);
        _ = _settlement.TrySendPendingReward();
    }

    public void Dispose()
    {
        _isBadge.Dispose();
        _refresh.Dispose();
    }

    private void Refresh()
    {
        CheckBadge();
        _refresh.OnNext(Unit.Default);
    }
}
