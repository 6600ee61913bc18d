namespace Quorvane.Events;

/// <summary>Recharges an event currency over time while the event runs.</summary>
public sealed class EventCurrencyRecharger(ItemManager items, TimerManager timers, TimerManager.TimerType timerType,
    EventCurrencyType currency, ItemTrace trace, Func<int> getCap, Func<float> getIntervalSeconds) : IDisposable
{
    private readonly TimedRecovery _recovery = new(timers, timerType, () => getCap() - items.Get(currency), getIntervalSeconds,
        (units, _) => items.Add(currency, units, ActionLogType.Reward, ActionLogDetailType.Reward, trace));

    private IDisposable? _subscription;
    private bool _isActive;

    /// <summary>Sets where the start time of the next unit is stored.</summary>
    public void Bind(Func<long> getRecoveryTime, Action<long> setRecoveryTime)
    {
        _recovery.Bind(getRecoveryTime, setRecoveryTime);
        _subscription?.Dispose();
        _subscription = items.SubscribeCurrency(currency, _ => Resync());
        if (_isActive)
            _recovery.Start();
    }

    public void SetActive(bool isActive)
    {
        _isActive = isActive;
        if (isActive)
            _recovery.Start();
        else
            _recovery.Stop();
    }

    /// <summary>Call when the cap or interval changes.</summary>
    public void Resync() => _recovery.Refresh();

    public void Dispose()
    {
        timers.StopTimer(timerType);
        _subscription?.Dispose();
    }
}
