namespace Engine.Scene;

/// <summary>The time source of a world: it moves only when the world is stepped, and fires its timers then.</summary>
public sealed class WorldClock(DateTimeOffset start) : TimeProvider
{
    private readonly List<Timer> _timers = [];
    private DateTimeOffset _now = start;
    private long _ticks;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => _now;

    public override long GetTimestamp() => _ticks;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, callback, state);
        timer.Change(dueTime, period);
        return timer;
    }

    /// <summary>Sets the calendar without moving the stopwatch, as when the system's clock is corrected.</summary>
    public void SetUtcNow(DateTimeOffset now) => _now = now;

    public void Advance(TimeSpan time)
    {
        _now += time;
        _ticks += time.Ticks;
        for (var timer = NextDue(); timer is not null; timer = NextDue())
            timer.Fire();
    }

    private Timer? NextDue()
    {
        Timer? next = null;
        foreach (var timer in _timers)
        {
            if (timer.Due <= _ticks && (next is null || timer.Due < next.Due))
                next = timer;
        }
        return next;
    }

    private sealed class Timer(WorldClock clock, TimerCallback callback, object? state) : ITimer
    {
        private long _period;

        public long Due { get; private set; }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            clock._timers.Remove(this);
            if (dueTime < TimeSpan.Zero)
                return true;
            Due = clock._ticks + dueTime.Ticks;
            _period = period > TimeSpan.Zero ? period.Ticks : 0;
            clock._timers.Add(this);
            return true;
        }

        public void Fire()
        {
            if (_period > 0)
                Due += _period;
            else
                clock._timers.Remove(this);
            callback(state);
        }

        public void Dispose() => clock._timers.Remove(this);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
