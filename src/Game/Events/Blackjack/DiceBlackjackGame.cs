namespace Quorvane.Events;

public enum DiceRoundOutcome
{
    Win,
    Loss,
    Bust,
}

/// <summary>A roll of two dice, and the roller's total after it.</summary>
public readonly record struct DiceRoll(bool IsPlayer, int Die1, int Die2, int Total)
{
    public int Sum => Die1 + Die2;
}

/// <summary>
/// Dice blackjack against the statue: the total closer to the threshold wins, and a tie
/// goes to the player. Calls resolve at once; screens replay the events afterwards.
/// </summary>
public sealed class DiceBlackjackGame(DiceBlackjackConfig config, IDiceRoller playerDice, IDiceRoller statueDice) : IDisposable
{
    private const int MinRoll = 2;

    private readonly Subject<DiceRoll> _rolled = new();
    private readonly Subject<DiceRoundOutcome> _settled = new();

    public Observable<DiceRoll> OnRolled => _rolled;
    public Observable<DiceRoundOutcome> OnSettled => _settled;

    public int Bet { get; private set; }
    public int PlayerTotal { get; private set; }
    public int StatueTotal { get; private set; }

    /// <summary>How often the player has rolled in this round.</summary>
    public int RollCount { get; private set; }

    /// <summary>Rigs the dice: no roll busts while one still fits, and standing above <see cref="DiceBlackjackConfig.StatueStandMin"/> wins.</summary>
    public bool IsGuaranteedWin { get; private set; }

    /// <summary>Whether a round is in play.</summary>
    public bool CanRoll { get; private set; }

    public bool CanStand => CanRoll && RollCount > 0;

    /// <summary>Chance that another roll busts; 0 while the dice are rigged and some roll still fits.</summary>
    public float BustChance => IsGuaranteedWin && PlayerTotal + MinRoll <= config.BustThreshold
        ? 0
        : DiceBlackjackOdds.GetBustChance(PlayerTotal, config.BustThreshold);

    public void StartRound(int bet, bool guaranteedWin)
    {
        if (!CanRoll)
            (Bet, PlayerTotal, StatueTotal, RollCount, IsGuaranteedWin, CanRoll) = (bet, 0, 0, 0, guaranteedWin, true);
    }

    /// <summary>Resumes from the record, mid-round or between rounds.</summary>
    public void Restore(DiceBlackjackSaveData record) => (Bet, PlayerTotal, StatueTotal, RollCount, IsGuaranteedWin, CanRoll) =
        (config.ClampBet(record.RoundBet), record.RoundPlayerTotal, 0, record.RollCount, record.RoundGuaranteedWin, record.RoundActive);

    public void Roll()
    {
        if (!CanRoll)
            return;
        var (die1, die2) = IsGuaranteedWin ? RollWhere(playerDice, sum => PlayerTotal + sum <= config.BustThreshold) : playerDice.Roll();
        RollCount++;
        PlayerTotal += die1 + die2;
        _rolled.OnNext(new DiceRoll(IsPlayer: true, die1, die2, PlayerTotal));
        if (PlayerTotal > config.BustThreshold)
            Settle(DiceRoundOutcome.Bust);
    }

    /// <summary>Ends the player's turn; the statue rolls until it has enough.</summary>
    public void Stand()
    {
        if (!CanStand)
            return;
        var isRigged = IsGuaranteedWin && PlayerTotal > config.StatueStandMin;
        while (StatueTotal < config.StatueStandMin)
        {
            var (die1, die2) = isRigged ? RollWhere(statueDice, StaysBelowPlayer) : statueDice.Roll();
            StatueTotal += die1 + die2;
            _rolled.OnNext(new DiceRoll(IsPlayer: false, die1, die2, StatueTotal));
        }
        Settle(StatueTotal > PlayerTotal && StatueTotal <= config.BustThreshold ? DiceRoundOutcome.Loss : DiceRoundOutcome.Win);
    }

    public void Dispose()
    {
        _rolled.Dispose();
        _settled.Dispose();
    }

    /// <summary>Rolls until the sum is allowed. If no sum is, the first roll counts.</summary>
    private static (int Die1, int Die2) RollWhere(IDiceRoller dice, Func<int, bool> isAllowed)
    {
        var roll = dice.Roll();
        if (Enumerable.Range(MinRoll, 11).Any(isAllowed))
        {
            while (!isAllowed(roll.Die1 + roll.Die2))
                roll = dice.Roll();
        }
        return roll;
    }

    /// <summary>The statue stops below the player, or stays low enough to do so.</summary>
    private bool StaysBelowPlayer(int sum)
    {
        var total = StatueTotal + sum;
        return total < config.StatueStandMin ? total <= PlayerTotal - 3 : total < PlayerTotal;
    }

    private void Settle(DiceRoundOutcome outcome)
    {
        CanRoll = false;
        _settled.OnNext(outcome);
    }
}

public static class DiceBlackjackOdds
{
    private const int OutcomeCount = 36;

    /// <summary>Chance that another roll busts.</summary>
    public static float GetBustChance(int currentTotal, int bustThreshold)
    {
        var busts = 0;
        for (var roll = 0; roll < OutcomeCount; roll++)
        {
            if (currentTotal + roll / 6 + 1 + roll % 6 + 1 > bustThreshold)
                busts++;
        }
        return busts / (float)OutcomeCount;
    }
}
