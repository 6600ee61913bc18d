namespace Quorvane.Registry;

/// <summary>
/// The game's few long timers, one per type. They follow the game's clock at any battle speed, so
/// one that came due while the computer slept fires as soon as the server's time is known again.
/// </summary>
public sealed class TimerManager : IManager
{
    private readonly Dictionary<TimerType, TimerInfo> _timers = [];
    private readonly List<KeyValuePair<TimerType, TimerInfo>> _snapshot = [];
    private long? _updatedAt;

    public enum TimerType
    {
        EnergyRecovery = 0,
        TwoMinute = 1,
        PickaxeRecovery = 2,

        /// <summary>Every second, so that content opens and closes exactly on the minute.</summary>
        BadgeCheckPerMinute = 3,

        HonorPolling = 4,
        MinigameTicketRecovery = 5,
        Harvest2048ChargeRecovery = 6,
        ChuseokChargeRecovery = 7,
        MailExpiry = 8,
    }

    public void StartRepeatingTimer(TimerType timerType, float intervalSeconds, Action? onExecute,
        bool executeImmediately = false, float elapsedTime = 0)
    {
        var timer = new TimerInfo(intervalSeconds, onExecute, isRepeating: true, elapsedTime);
        _timers[timerType] = timer;
        if (!executeImmediately)
            return;
        onExecute?.Invoke();
        timer.ElapsedTime = 0;
    }

    public void StartDelayedTimer(TimerType timerType, float delaySeconds, Action? onExecute, float elapsedTime = 0) =>
        _timers[timerType] = new TimerInfo(delaySeconds, onExecute, isRepeating: false, elapsedTime);

    public void UpdateTimers()
    {
        var now = TimeUtils.GetCurrentTime();
        UpdateTimers(Math.Max(0, now - (_updatedAt ?? now)) / (float)TimeUtils.OneSecondMillisecond);
        _updatedAt = now;
    }

    /// <summary>Advances all timers. Each fires at most once per call; time beyond its interval is dropped.</summary>
    public void UpdateTimers(float deltaTime)
    {
        _snapshot.Clear();
        _snapshot.AddRange(_timers);
        foreach (var (type, timer) in _snapshot)
        {
            if (timer.IsActive && timer.Advance(deltaTime))
                Fire(type, timer);
        }
    }

    public void PauseTimer(TimerType timerType) => SetActive(timerType, false);

    public void ResumeTimer(TimerType timerType) => SetActive(timerType, true);

    public void ResetTimer(TimerType timerType)
    {
        if (_timers.TryGetValue(timerType, out var timer))
            timer.ElapsedTime = 0;
    }

    public void StopTimer(TimerType timerType) => _timers.Remove(timerType);

    public void StopAllTimers() => _timers.Clear();

    public float GetRemainingTime(TimerType timerType) =>
        _timers.TryGetValue(timerType, out var timer) ? timer.IntervalSeconds - timer.ElapsedTime : 0;

    public float GetElapsedTime(TimerType timerType) =>
        _timers.TryGetValue(timerType, out var timer) ? timer.ElapsedTime : 0;

    public bool IsTimerRunning(TimerType timerType) => _timers.TryGetValue(timerType, out var timer) && timer.IsActive;

    public void Dispose() => StopAllTimers();

    private void SetActive(TimerType timerType, bool isActive)
    {
        if (_timers.TryGetValue(timerType, out var timer))
            timer.IsActive = isActive;
    }

    private void Fire(TimerType type, TimerInfo timer)
    {
        timer.OnExecute?.Invoke();
        timer.ElapsedTime = 0;
        // The action may have started a new timer of the same type, which must stay.
        if (!timer.IsRepeating && _timers.GetValueOrDefault(type) == timer)
            _timers.Remove(type);
    }

    private sealed class TimerInfo(float intervalSeconds, Action? onExecute, bool isRepeating, float elapsedTime)
    {
        public float IntervalSeconds { get; set; } = intervalSeconds;
        public Action? OnExecute { get; } = onExecute;
        public bool IsRepeating { get; } = isRepeating;
        public float ElapsedTime { get; set; } = elapsedTime;
        public bool IsActive { get; set; } = true;

        public bool Advance(float seconds) => (ElapsedTime += seconds) >= IntervalSeconds;
    }
}
