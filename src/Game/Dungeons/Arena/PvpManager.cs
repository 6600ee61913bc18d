namespace Quorvane.Dungeons;

/// <summary>The player's part in the arena: rating, tickets and matches. An opponent is somebody's stored stats, or a knight.</summary>
public sealed partial class PvpManager : IBadgeHandler, ISaveHandler, IDailyResetHandler, IWeeklyCountResetHandler, IContentLockBinder
{
    public const int DailyTicket = 5;
    public const int MaxGemMatchCount = 5;

    private readonly ItemManager _items;
    private readonly QuestManager _quests;
    private readonly StageManager _stages;
    private readonly SaveManager _saves;
    private readonly PortraitManager _portraits;
    private readonly MailManager _mails;
    private readonly NetworkManager? _network;
    private readonly ReactiveProperty<bool> _isBadge = new();
    private IContentLockManager? _locks;
    private IDisposable? _ticketSubscription;
    private WeeklyRankSettlement? _settlement;

    public PvpManager(ItemManager items, QuestManager quests, StageManager stages, SaveManager saves,
        PortraitManager portraits, MailManager mails, NetworkManager? network)
    {
        (_items, _quests, _stages, _saves, _portraits, _mails, _network) = (items, quests, stages, saves, portraits, mails, network);
        RankingCache = new PvpRankingCache(count => Board?.GetPvPRankList(count) ?? EmptyRanking);
        Matchmaker = CreateMatchmaker();
    }

    /// <summary>A match can be fought.</summary>
    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>Replaced each week, to forget last week's opponents.</summary>
    public PvpMatchmaker Matchmaker { get; private set; }

    public PvpRankingCache RankingCache { get; }

    public PvpSaveData Record { get; private set; } = new();

    /// <summary>Gems for the next ticket.</summary>
    public int TicketPrice => Math.Min(300, 350 - 50 * Record.GemMatch);

    private PvpDataManager? Board => _network?.PvpDataManager;

    private static Task<List<RankData>> EmptyRanking => Task.FromResult<List<RankData>>([]);

    /// <summary>The player's entry for the board.</summary>
    public RankData GetMyRank() => RankEntry.Create(Record.MyRating);

    /// <summary>The opponents on offer.</summary>
    public IReadOnlyList<RankData> GetOpponents()
    {
        var group = Matchmaker.GetCurrentGroup();
        foreach (var knight in group.Where(static opponent => Knights.IsKnight(opponent.numberId)))
            knight.power = PowerScore.Of(PowerOf(knight));
        return group;
    }

    public BigNumber PowerOf(RankData knight) =>
        HasStoredPower(knight) ? BigNumber.FromLongScore(knight.power) : KnightProfile.PowerAt(StageOf(knight), _stages);

    public UserSimpleData GetProfile(RankData knight) => KnightProfile.Of(knight.numberId, knight.name, PowerOf(knight), StageOf(knight), _stages);

    /// <summary>The opponent's build; null when it can't be read, or not by this version.</summary>
    public async Task<UserStatSourceData?> GetSnapshot(RankData opponent)
    {
        var snapshot = Knights.IsKnight(opponent.numberId)
            ? AddPlayerGrowth(KnightProfile.BuildOf(opponent.numberId, StageOf(opponent), _stages))
            : Board is { } board ? await board.GetUserPvPData(opponent.numberId) : null;
        return snapshot is { IsSupportedSchema: true } ? snapshot : null;
    }

    /// <summary>
    /// Puts the player on the board as soon as he may enter, for its reward even without a match. Also sends what the board
    /// missed when the game was closed.
    /// </summary>
    public void JoinBoard() => MainThread.Run(() =>
    {
        // By now every service has its records.
        if (Board is { } board && _locks?.IsLocked(ViewLocale.DungeonPVP) is false)
            _ = board.SetRank(GetMyRank());
    });

    /// <summary>Sells a ticket for gems a few times a day.</summary>
    public bool BuyTicket()
    {
        var price = TicketPrice;
        if (Record.GemMatch < 1 || !_items.CheckAmount(CurrencyType.Gem, price, showNotice: true)
            || !_items.Use(CurrencyType.Gem, price, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.PvpBuyTicket))
            return false;
        Record.GemMatch--;
        _items.Add(CurrencyType.PvpTicket, 1, ActionLogType.Action, ActionLogDetailType.Purchase, ItemTrace.PvpBuyTicket, isNotice: false);
        return true;
    }

    public void CheckBadge() => _isBadge.Value = _locks?.IsLocked(ViewLocale.DungeonPVP) is not true && _items.Get(CurrencyType.PvpTicket) > 0;

    public void SetContentLockManager(IContentLockManager contentLockManager) => _locks = contentLockManager;

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        Record = saveData.PlayDataExt.Pvp ??= new PvpSaveData { MyRating = PvpTierTable.InitialRating };
        Record.MatchLogs ??= [];
        _ticketSubscription?.Dispose();
        _ticketSubscription = _items.SubscribeCurrency(CurrencyType.PvpTicket, _ => CheckBadge());
        _settlement = new WeeklyRankSettlement(Record, () => Board?.GetWeekRank() ?? Task.FromResult<RankData?>(null), SendReward);
        // Closing the game during a match loses it.
        AddMatchRecord(false);
        _quests.UpdateProgress(QuestType.ReachPvpTier, (int)PvpTierTable.GetTier(Record.MyRating));
        _ = _settlement.TrySendPendingReward();
        JoinBoard();
    }

    public void DailyReset(long resetTime)
    {
        if (Record.ResetDaily >= resetTime)
            return;
        (Record.ResetDaily, Record.GemMatch) = (resetTime, MaxGemMatchCount);
        if (DailyTicket - _items.Get(CurrencyType.PvpTicket) is var missingTickets && missingTickets > 0)
            _items.Add(CurrencyType.PvpTicket, missingTickets, ActionLogType.Reset, ActionLogDetailType.Acquire, ItemTrace.PvpDailyReset, isNotice: false);
    }

    /// <summary>Starts a week: the rating drops to the start of the next lower tier, and last week's reward is due.</summary>
    public void WeeklyCountReset(int count)
    {
        if (_settlement?.OnWeekCountChanged(count) is not true)
            return;
        (Record.Wins, Record.Losses, Record.WinStreak) = (0, 0, 0);
        Record.MyRating = PvpTierTable.GetSoftResetScore(PvpTierTable.GetTier(Record.MyRating));
        // The new board may already have received the old rating.
        JoinBoard();
        RankingCache.Clear();
        Matchmaker = CreateMatchmaker();
        _ = _settlement.TrySendPendingReward();
        _saves.LateSaveData();
    }

    public void Dispose()
    {
        _ticketSubscription?.Dispose();
        _isBadge.Dispose();
    }

    private PvpMatchmaker CreateMatchmaker() => new(RankingCache, (score, count) => Board?.GetPvPListScore(score, count) ?? EmptyRanking,
        () => _network?.GetUserNumberId() ?? 0, () => Record.Wins + Record.Losses, PowerOf);

    /// <summary>Generated knights carry the power they were made with. Old matches only hold a rating.</summary>
    private static bool HasStoredPower(RankData knight) => knight.power > 0 && !Knights.IsResident(knight.numberId);

    /// <summary>
    /// How far a knight has come. If he isn't on the boards, this follows from his power, or else from his rating, and is at
    /// least the chapter that unlocks the arena.
    /// </summary>
    private (int Chapter, int Wave) StageOf(RankData knight)
    {
        if (Knights.IsResident(knight.numberId))
            return KnightProfile.StageOf(knight.numberId, _stages);
        var unlockChapter = ContentLevels.GetContentsUnlockLevel(BattleContents.PVP);
        return _stages.GetIntToChapterAndWave(Math.Max(
            HasStoredPower(knight)
                ? KnightProfile.StepsAt(BigNumber.FromLongScore(knight.power), _stages)
                : Knights.StepsAt(knight.score, _stages.LastStage + 1),
            _stages.GetStageToInt(unlockChapter, 1 + (int)(-knight.numberId % _stages.Definitions.GetChapterWaveCount(unlockChapter)))));
    }

    /// <summary>Gives a knight the player's growth. His equipment and spirit stones are his own, and he has no artifacts or runes.</summary>
    private UserStatSourceData AddPlayerGrowth(UserStatSourceData knight)
    {
        var playerStats = StatCalculator.GetUserStatData(_saves.GetSaveData()).Clone();
        (knight.Upgrade, knight.Characters, knight.Statue, knight.Codex, knight.Relic) =
            (playerStats.Upgrade, playerStats.Characters, playerStats.Statue, playerStats.Codex, playerStats.Relic);
        knight.Mastery = playerStats.Mastery;
        return knight;
    }

    private Task<bool> SendReward(RankData result, int week) => _mails.SendRewards(
        $"pvpWeekReward_{week}_{result.rank}", "RankingReward", MailSource.RankingReward,
        LocalizedText.Of(nameof(Lang.K.main_pvp_week_reward_title), result.rank), LocalizedText.Of(nameof(Lang.K.main_pvp_week_reward_desc), result.rank),
        PvpTierTable.GetWeeklyRewards(PvpTierTable.GetTier(result.score), result.rank));
}
