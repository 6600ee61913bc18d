using System.Security.Cryptography;

namespace Quorvane.Events;

/// <summary>A settled round's payout.</summary>
public readonly record struct DiceRoundReward(DiceRoundOutcome Outcome, int Score);

/// <summary>
/// Dice blackjack as part of an event: rounds cost tickets and pay points on a reward track.
/// The current round and its upcoming dice are saved, so quitting neither loses nor rescues it.
/// </summary>
public sealed class DiceBlackjackContent : EventContent, IEventDailyResettable, IEventIdleBonusSource
{
    public const EventCurrencyType Ticket = EventCurrencyType.DiceBlackjackTicket;

    private const TimerManager.TimerType TicketTimer = TimerManager.TimerType.MinigameTicketRecovery;
    private const long MaxIdleDrops = 1000;

    /// <summary>Separates the statue's dice from the player's, which share a seed. Changing it alters rounds in progress.</summary>
    private const int StatueStreamSalt = 0x2B57A7E5;

    private readonly Subject<DiceRoundReward> _roundRewarded = new();
    private readonly ItemManager _items;
    private readonly TimerManager _timers;
    private readonly SaveManager _saves;
    private readonly IDiceRoller _playerDice;
    private readonly IDiceRoller _statueDice;
    private readonly EventCurrencyRecharger _recharger;
    private DiceBlackjackSaveData _saveData = new();

    public DiceBlackjackContent(EventServices services, DiceBlackjackConfig config, IDiceRoller playerDice, IDiceRoller statueDice)
    {
        (_items, _timers, _saves, Config, _playerDice, _statueDice) = (services.Items, services.Timers, services.Saves, config, playerDice, statueDice);
        _recharger = new EventCurrencyRecharger(_items, _timers, TicketTimer, Ticket, ItemTrace.MinigameDiceTicketRecovery,
            () => config.TicketRecoveryCap, () => config.TicketRecoverySeconds);
        Track = new EventRewardTrackHandler(_items, config.Track);
        Game = new DiceBlackjackGame(config, playerDice, statueDice);
        Game.OnRolled.Subscribe(CountRoll);
        Game.OnSettled.Subscribe(Settle);
    }

    public DiceBlackjackConfig Config { get; }
    public DiceBlackjackGame Game { get; }
    public EventRewardTrackHandler Track { get; }

    /// <summary>Fires after the round's rolls, once the track has paid.</summary>
    public Observable<DiceRoundReward> OnRoundRewarded => _roundRewarded;

    public BigInteger Tickets => _items.Get(Ticket);
    public int AdTicketRemainingToday => Math.Max(0, Config.AdTicketDailyLimit - _saveData.AdUsedToday);
    public bool CanWatchAdTicket => IsActive() && AdTicketRemainingToday > 0;
    public int GemTicketPrice => Config.GetGemTicketPrice(_saveData.GemBoughtToday);
    public bool CanBuyTicketWithGem => IsActive() && _saveData.GemBoughtToday < Config.GemTicketDailyLimit;

    public float GetNextTicketRemainingSeconds() => _timers.GetRemainingTime(TicketTimer);

    public bool CanAffordBet(int bet) => _items.CheckAmount(Ticket, Config.GetEntryCost(bet));

    public bool TryStartRound(int bet)
    {
        if (!Config.IsValidBet(bet) || !IsActive() || Game.CanRoll || !CanAffordBet(bet))
            return false;
        Game.StartRound(bet, IsPityWin(bet));
        RecordRound(_saveData);
        _items.Use(Ticket, Config.GetEntryCost(bet), ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.MinigameDiceEntry);
        return true;
    }

    public bool GrantAdTicket()
    {
        if (!CanWatchAdTicket)
            return false;
        _saveData.AdUsedToday++;
        AddTickets(Config.AdTicketAmount, ItemTrace.MinigameDiceAdTicket);
        return true;
    }

    public bool TryBuyTicketWithGem()
    {
        if (!CanBuyTicketWithGem || !_items.CheckAmount(CurrencyType.Gem, GemTicketPrice, showNotice: true))
            return false;
        _items.Use(CurrencyType.Gem, GemTicketPrice, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.MinigameDiceGemTicket);
        _saveData.GemBoughtToday++;
        AddTickets(Config.GemTicketAmount, ItemTrace.MinigameDiceGemTicket);
        return true;
    }

    public override void CreateSaveData(EventSaveData record)
    {
        _saveData = record.DiceBlackjack ??= new DiceBlackjackSaveData();
        if (_saveData.Seed == 0)
            _saveData.Seed = RandomNumberGenerator.GetInt32(1, int.MaxValue);
        ContinueDice();
        Game.Restore(_saveData);
        Track.Bind(_saveData.Track ??= new EventRewardTrackSaveData());
        _recharger.Bind(() => _saveData.TicketRecoveryTime, time => _saveData.TicketRecoveryTime = time);
        WatchBalance(_items, Ticket);
    }

    /// <summary>A round already paid for continues with its bet.</summary>
    public override void ResetSaveData(EventSaveData record, int newVersion)
    {
        record.DiceBlackjack = new DiceBlackjackSaveData
        {
            TicketRecoveryTime = _saveData.TicketRecoveryTime,
            AdUsedToday = _saveData.AdUsedToday,
            GemBoughtToday = _saveData.GemBoughtToday,
            LastDailyResetTime = _saveData.LastDailyResetTime,
        };
        RecordRound(record.DiceBlackjack);
    }

    public override void OnVersionResetCompleted() => OnActiveChanged(IsActive());

    public override void OnActiveChanged(bool isActive)
    {
        if (isActive)
            GrantInitialTickets();
        _recharger.SetActive(isActive);
    }

    public void DailyReset(long resetTime)
    {
        if (_saveData.LastDailyResetTime < resetTime)
            (_saveData.LastDailyResetTime, _saveData.AdUsedToday, _saveData.GemBoughtToday) = (resetTime, 0, 0);
    }

    public void AppendIdleBonusRewards(List<ItemBase> rewards, long idleTimeMs, bool isShowUI)
    {
        if (isShowUI || !IsActive())
            return;
        var attempts = Math.Min(MaxIdleDrops, idleTimeMs / (Config.IdleDropIntervalSeconds * TimeUtils.OneSecondMillisecond));
        var foundTickets = 0;
        for (var i = 0; i < attempts; i++)
        {
            if (Gambler.Gamble(Config.IdleDropChancePercent / 100f))
                foundTickets += Config.IdleDropAmount;
        }
        if (foundTickets > 0)
            rewards.Add(new EventCurrencyItem(Ticket, foundTickets));
    }

    public override void Dispose()
    {
        _recharger.Dispose();
        Track.Dispose();
        Game.Dispose();
        _roundRewarded.Dispose();
        base.Dispose();
    }

    protected override bool HasBadge() => Tickets >= Config.EntryTicketCost;

    /// <summary>The guarantee holds only up to the lowest bet of the losing streak.</summary>
    private bool IsPityWin(int bet) => Config.IsPityGuaranteed(_saveData.LossStreak) && bet <= _saveData.LossStreakMinBet;

    /// <summary>Sets both dice to where the counted rolls end.</summary>
    private void ContinueDice()
    {
        _playerDice.Reset(_saveData.Seed, _saveData.PlayerDrawCount);
        _statueDice.Reset(_saveData.Seed ^ StatueStreamSalt, _saveData.StatueDrawCount);
    }

    private void CountRoll(DiceRoll roll)
    {
        if (roll.IsPlayer)
            _saveData.PlayerDrawCount++;
        else
            _saveData.StatueDrawCount++;
        RecordRound(_saveData);
        _saves.LateSaveData();
    }

    private void Settle(DiceRoundOutcome outcome)
    {
        var isWin = outcome == DiceRoundOutcome.Win;
        var score = Game.Bet * (isWin ? Config.GetWinScore(Game.PlayerTotal) : Config.LossScore);
        _saveData.TotalRounds++;
        _saveData.TotalScore += score;
        _saveData.Wins += isWin ? 1 : 0;
        _saveData.Busts += outcome == DiceRoundOutcome.Bust ? 1 : 0;
        _saveData.LossStreakMinBet = isWin ? 0 : _saveData.LossStreak > 0 ? Math.Min(_saveData.LossStreakMinBet, Game.Bet) : Game.Bet;
        _saveData.LossStreak = isWin ? 0 : _saveData.LossStreak + 1;
        // A guaranteed win skips rolls without counting them. Dice that ran ahead would fall again after a restart.
        if (Game.IsGuaranteedWin)
            ContinueDice();
        Track.AddPoints(score);
        RecordRound(_saveData);
        _saves.LateSaveData();
        _roundRewarded.OnNext(new DiceRoundReward(outcome, score));
    }

    private void RecordRound(DiceBlackjackSaveData record) =>
        (record.RoundActive, record.RoundBet, record.RoundPlayerTotal, record.RollCount, record.RoundGuaranteedWin) =
        (Game.CanRoll, Game.Bet, Game.PlayerTotal, Game.RollCount, Game.IsGuaranteedWin);

    private void GrantInitialTickets()
    {
        if (_saveData.InitialTicketGranted)
            return;
        _saveData.InitialTicketGranted = true;
        if (Tickets < Config.InitialTicketAmount)
            AddTickets(Config.InitialTicketAmount - Tickets, ItemTrace.MinigameDiceTicketRecovery);
    }

    private void AddTickets(BigInteger amount, ItemTrace trace) =>
        _items.Add(Ticket, amount, ActionLogType.Reward, ActionLogDetailType.Reward, trace);
}
