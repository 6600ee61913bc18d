namespace Quorvane.Economy;

/// <summary>
/// Gives something back, one unit after another, as long as the player has less than a cap. Units are counted from a
/// stored moment, never by the timer alone, so that time with the game closed or the computer asleep counts to the second.
/// </summary>
/// <param name="grant">Gets the units, and whether they came back while the game was closed.</param>
public sealed class TimedRecovery(TimerManager timers, TimerManager.TimerType timerType, Func<BigInteger> getMissing, Func<float> getIntervalSeconds,
    Action<BigInteger, bool> grant)
{
    private const long NoRecovery = -1;

    private Func<long> _getSince = () => NoRecovery;
    private Action<long> _setSince = _ => { };
    private bool _isRunning;

    /// <summary>Says where the moment is stored from which the next unit counts.</summary>
    public void Bind(Func<long> getSince, Action<long> setSince)
    {
        _isRunning = false;
        (_getSince, _setSince) = (getSince, setSince);
    }

    /// <summary>The hero's stats may shorten the wait and are formed after all saves are bound: the timers' first turn is soon enough.</summary>
    public void StartSoon() => timers.StartRepeatingTimer(timerType, 0, Start);

    /// <summary>Counts the time away, and goes on from there.</summary>
    public void Start()
    {
        _isRunning = true;
        Recover(isAway: true);
    }

    /// <summary>To be called whenever balance, cap or interval have changed.</summary>
    public void Refresh()
    {
        if (_isRunning)
            Recover(isAway: false);
    }

    public void Stop()
    {
        _isRunning = false;
        End();
    }

    private void End()
    {
        timers.StopTimer(timerType);
        _setSince(NoRecovery);
    }

    /// <summary>Grants the units that have become due and sets the timer for the next one.</summary>
    private void Recover(bool isAway)
    {
        var missing = getMissing();
        if (missing.Sign <= 0)
        {
            End();
            return;
        }
        var (now, since) = (TimeUtils.GetCurrentTime(), _getSince());
        if (since < 1 || since > now)
            _setSince(since = now);
        var interval = Math.Max(1, (long)(getIntervalSeconds() * TimeUtils.OneSecondMillisecond));
        var units = BigInteger.Min(missing, (now - since) / interval);
        if (units.IsZero)
        {
            timers.StartRepeatingTimer(timerType, interval / (float)TimeUtils.OneSecondMillisecond, Refresh,
                elapsedTime: (now - since) / (float)TimeUtils.OneSecondMillisecond);
            return;
        }
        _setSince(since + (long)units * interval);
        // The new balance comes back here, which sets the timer or ends the recovery.
        grant(units, isAway);
    }
}
