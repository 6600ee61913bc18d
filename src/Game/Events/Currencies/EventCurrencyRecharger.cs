namespace Quorvane.Events;

/// <summary>
/// Gives an event's currency back over time, as long as the player has less than a cap. Units are counted from a moment
/// stored by the owner, never by the timer alone, so that time with the game closed counts as well.
/// </summary>
public sealed class EventCurrencyRecharger(ItemManager items, TimerManager timers, TimerManager.TimerType timerType,
    EventCurrencyType currency, ItemTrace trace, Func<int> getCap, Func<float> getIntervalSeconds) : IDisposable
{
    private const long NoRecovery = -1;

    private Func<long>? _getRecoveryTime;
    private Action<long>? _setRecoveryTime;
    private IDisposable? _subscription;
    private bool _isActive;

    /// <summary>Says where the moment is stored from which the next unit counts.</summary>
    public void Bind(Func<long> getRecoveryTime, Action<long> setRecoveryTime)
    {
        (_getRecoveryTime, _setRecoveryTime) = (getRecoveryTime, setRecoveryTime);
        _subscription?.Dispose();
        _subscription = items.SubscribeCurrency(currency, _ => Resync());
    }

    /// <summary>Recharges only while the event runs.</summary>
    public void SetActive(bool isActive)
    {
        _isActive = isActive;
        if (isActive)
            Resync();
        else
            Stop();
    }

    /// <summary>Grants the units that have become due and sets the timer for the next one. To be called when cap or interval change.</summary>
    public void Resync()
    {
        if (!_isActive || _getRecoveryTime is null)
            return;
        var missing = getCap() - items.Get(currency);
        if (missing.Sign <= 0)
        {
            Stop();
            return;
        }
        var (now, since) = (TimeUtils.GetCurrentTime(), _getRecoveryTime());
        if (since < 1 || since > now)
            _setRecoveryTime!(since = now);
        var interval = Math.Max(1, (long)(getIntervalSeconds() * TimeUtils.OneSecondMillisecond));
        var units = BigInteger.Min(missing, (now - since) / interval);
        if (units.IsZero)
        {
            timers.StartRepeatingTimer(timerType, interval / (float)TimeUtils.OneSecondMillisecond, Resync,
                elapsedTime: (now - since) / (float)TimeUtils.OneSecondMillisecond);
            return;
        }
        _setRecoveryTime!(since + (long)units * interval);
        // The new balance comes back here, which sets the timer or ends the recharge.
        items.Add(currency, units, ActionLogType.Reward, ActionLogDetailType.Reward, trace);
    }

    public void Dispose()
    {
        timers.StopTimer(timerType);
        _subscription?.Dispose();
    }

    private void Stop()
    {
        timers.StopTimer(timerType);
        _setRecoveryTime?.Invoke(NoRecovery);
    }
}
