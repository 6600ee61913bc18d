namespace Quorvane.Economy;

/// <summary>
/// Restores one unit at a time while the player is below a cap. Units are computed from a stored
/// timestamp, not by the timer, so time with the game closed or the computer asleep counts in full.
/// </summary>
/// <param name="grant">Receives the units and whether the game was closed meanwhile.</param>
public sealed class TimedRecovery(TimerManager timers, TimerManager.TimerType timerType, Func<BigInteger> getMissing, Func<float> getIntervalSeconds,
    Action<BigInteger, bool> grant)
{
    private const long NoRecovery = -1;

    private Func<long> _getStartTime = () => NoRecovery;
    private Action<long> _setStartTime = _ => { };
    private bool _isRunning;

    /// <summary>Sets where the start time of the next unit is stored.</summary>
    public void Bind(Func<long> getStartTime, Action<long> setStartTime)
    {
        _isRunning = false;
        (_getStartTime, _setStartTime) = (getStartTime, setStartTime);
    }

    /// <summary>Starts on the first timer tick: hero stats can shorten the interval and are only ready once all saves are bound.</summary>
    public void StartOnNextTick() => timers.StartRepeatingTimer(timerType, 0, Start);

    /// <summary>Credits the time away, then continues.</summary>
    public void Start()
    {
        _isRunning = true;
        Recover(isAway: true);
    }

    /// <summary>Call whenever the balance, cap or interval changes.</summary>
    public void Refresh()
    {
        if (_isRunning)
            Recover(isAway: false);
    }

    public void Stop()
    {
        _isRunning = false;
        ClearTimer();
    }

    private void ClearTimer()
    {
        timers.StopTimer(timerType);
        _setStartTime(NoRecovery);
    }

    /// <summary>Grants the units that have become due and sets the timer for the next one.</summary>
    private void Recover(bool isAway)
    {
        var missing = getMissing();
        if (missing.Sign <= 0)
        {
            ClearTimer();
            return;
        }
        var (now, startTime) = (TimeUtils.GetCurrentTime(), _getStartTime());
        if (startTime < 1 || startTime > now)
            _setStartTime(startTime = now);
        var interval = Math.Max(1, (long)(getIntervalSeconds() * TimeUtils.OneSecondMillisecond));
        var units = BigInteger.Min(missing, (now - startTime) / interval);
        if (units.IsZero)
        {
            timers.StartRepeatingTimer(timerType, interval / (float)TimeUtils.OneSecondMillisecond, Refresh,
                elapsedTime: (now - startTime) / (float)TimeUtils.OneSecondMillisecond);
            return;
        }
        _setStartTime(startTime + (long)units * interval);
        // The balance change calls Refresh, which sets the timer or ends recovery.
        grant(units, isAway);
    }
}
