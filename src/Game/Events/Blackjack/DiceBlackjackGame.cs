namespace Quorvane.Events;

public enum DiceRoundOutcome
{
    Win,
    Loss,
    Bust,
}

/// <summary>A roll of two dice, and what its player has together after it.</summary>
public readonly record struct DiceRoll(bool IsPlayer, int Die1, int Die2, int Total)
{
    public int Sum => Die1 + Die2;
}

/// <summary>
/// A round of dice blackjack against the statue: who is closer to the threshold wins, a tie is the player's. Every call
/// plays on at once; screens show afterwards what was told.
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

    /// <summary>The dice help the player to win, as long as he stands in time.</summary>
    public bool IsGuaranteedWin { get; private set; }

    /// <summary>Whether a round is in play.</summary>
    public bool CanRoll { get; private set; }

    public bool CanStand => CanRoll && RollCount > 0;

    /// <summary>How likely one more roll is too much; never while the dice help, as long as there is one that fits.</summary>
    public float BustChance => IsGuaranteedWin && PlayerTotal + MinRoll <= config.BustThreshold
        ? 0
        : DiceBlackjackOdds.GetBustChance(PlayerTotal, config.BustThreshold);

    public void StartRound(int bet, bool guaranteedWin)
    {
        if (!CanRoll)
            (Bet, PlayerTotal, StatueTotal, RollCount, IsGuaranteedWin, CanRoll) = (bet, 0, 0, 0, guaranteedWin, true);
    }

    /// <summary>Goes on where the record ends, in the middle of a round or between two.</summary>
    public void Restore(DiceBlackjackSaveData save) => (Bet, PlayerTotal, StatueTotal, RollCount, IsGuaranteedWin, CanRoll) =
        (config.ClampBet(save.RoundBet), save.RoundPlayerTotal, 0, save.RollCount, save.RoundGuaranteedWin, save.RoundActive);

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
            var (die1, die2) = isRigged ? RollWhere(statueDice, LeadsBelowPlayer) : statueDice.Roll();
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

    /// <summary>Rolls until the sum is an allowed one. When there is none, the first roll counts.</summary>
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

    /// <summary>The statue stops below the player, or stays so low that it still can.</summary>
    private bool LeadsBelowPlayer(int sum)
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
    private const int Outcomes = 36;

    /// <summary>How likely one more roll is too much.</summary>
    public static float GetBustChance(int currentTotal, int bustThreshold)
    {
        var busts = 0;
        for (var roll = 0; roll < Outcomes; roll++)
        {
            if (currentTotal + roll / 6 + 1 + roll % 6 + 1 > bustThreshold)
                busts++;
        }
        return busts / (float)Outcomes;
    }
}
