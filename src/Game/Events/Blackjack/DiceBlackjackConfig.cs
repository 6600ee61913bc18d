namespace Quorvane.Events;

public sealed record DiceBlackjackConfig
{
    /// <summary>Tickets for a round with the smallest bet.</summary>
    public int EntryTicketCost { get; init; } = 1;

    /// <summary>The best total; anything higher is a bust.</summary>
    public int BustThreshold { get; init; } = 21;

    /// <summary>The statue rolls below this.</summary>
    public int StatueStandMin { get; init; } = 15;

    public int MinBet { get; init; } = 1;
    public int MaxBet { get; init; } = 5;

    public int ScorePerfect { get; init; } = 100;
    public int ScoreHigh { get; init; } = 40;
    public int ScoreMid { get; init; } = 30;
    public int ScoreLow { get; init; } = 20;
    public int ScoreHighMin { get; init; } = 19;
    public int ScoreMidMin { get; init; } = 17;
    public int LossScore { get; init; } = 10;

    /// <summary>Guarantees a win after this many losses in a row; 0 for never.</summary>
    public int PityTriggerStreak { get; init; } = 3;

    public int TicketRecoverySeconds { get; init; } = 7200;
    public int TicketRecoveryCap { get; init; } = 10;
    public int InitialTicketAmount { get; init; } = 10;

    public int AdTicketDailyLimit { get; init; } = 1;
    public int AdTicketAmount { get; init; } = 4;

    /// <summary>Daily gem purchases of tickets; 0 for none.</summary>
    public int GemTicketDailyLimit { get; init; }

    public int GemTicketAmount { get; init; } = 10;
    public int GemTicketBasePrice { get; init; } = 200;
    public int GemTicketPriceStep { get; init; } = 100;

    public int IdleDropIntervalSeconds { get; init; } = 3600;

    /// <summary>Chance per idle interval that the hero finds tickets.</summary>
    public int IdleDropChancePercent { get; init; }

    public int IdleDropAmount { get; init; }

    public EventRewardTrackSettings Track { get; init; } =
        new(DiceBlackjackTrack.Slots, 75, ItemTrace.MinigameDiceTrackReward) { LapMultiplierCap = 3, LapMultiplierStepPercent = 20 };

    public bool IsValidBet(int bet) => bet >= MinBet && bet <= MaxBet;

    public int ClampBet(int bet) => Math.Clamp(bet, MinBet, MaxBet);

    public int GetEntryCost(int bet) => EntryTicketCost * ClampBet(bet);

    /// <summary>What a won round pays for the player's total.</summary>
    public int GetWinScore(int finalTotal) =>
        finalTotal >= BustThreshold ? ScorePerfect
        : finalTotal >= ScoreHighMin ? ScoreHigh
        : finalTotal >= ScoreMidMin ? ScoreMid
        : ScoreLow;

    public bool IsPityGuaranteed(int lossStreak) => PityTriggerStreak > 0 && lossStreak >= PityTriggerStreak;

    public int GetGemTicketPrice(int boughtToday) => GemTicketBasePrice + GemTicketPriceStep * boughtToday;
}
