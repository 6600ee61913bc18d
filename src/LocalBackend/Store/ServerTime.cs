namespace Quorvane.LocalBackend;

/// <summary>
/// The backend's clock in Unix milliseconds. It never goes back, and moving the machine's clock back and forth gains
/// nothing: a jump counts only as far as it exceeds the highest time the machine has shown. A clock that was ahead
/// by mistake doesn't stall it, either: jumps below that time count, but each hour of the machine's clock only once.
/// </summary>
internal sealed class ServerTime
{
    private readonly TimeProvider _clock;
    private readonly Lock _lock = new();
    private long _now;
    private long _readAt;
    private MachineTimes _machine;

    public ServerTime(TimeProvider clock)
    {
        _clock = clock;
        var machineTime = MachineTime;
        // No time below the first reading has been counted: that clock may already be ahead.
        Resume(machineTime, new MachineTimes(machineTime, machineTime, Counted: 0));
    }

    private long MachineTime => _clock.GetUtcNow().ToUnixTimeMilliseconds();

    public long Now() => Read().Now;

    /// <summary>The time, and the state that <see cref="Resume"/> needs.</summary>
    public (long Now, MachineTimes Machine) Read()
    {
        lock (_lock)
        {
            var elapsed = (long)_clock.GetElapsedTime(_readAt).TotalMilliseconds;
            // Advances by whole milliseconds, so that many short steps lose nothing.
            _readAt += elapsed * _clock.TimestampFrequency / 1000;
            _now += elapsed;
            // Measured time moves them all, so that only clock jumps are left to judge.
            _machine = new MachineTimes(_machine.Last + elapsed, _machine.Highest + elapsed, _machine.Counted + elapsed);
            ApplyClockJump(MachineTime);
            return (_now, _machine);
        }
    }

    /// <summary>Resumes a stored time, plus what has passed on the machine's clock since.</summary>
    public void Resume(long now, MachineTimes machine)
    {
        lock (_lock)
        {
            _readAt = _clock.GetTimestamp();
            (_now, _machine) = (now, machine);
            ApplyClockJump(MachineTime);
        }
    }

    private void ApplyClockJump(long machineTime)
    {
        var (last, highest, counted) = _machine;
        var jump = machineTime - last;
        if (machineTime >= highest)
        {
            _now += machineTime - highest;
            highest = machineTime;
        }
        else if (Math.Abs(jump) < TimeUtils.OneMinuteMillisecond)
        {
            // Small clock corrections are normal; if they add up, they are judged later.
            return;
        }
        // A jump most of the way back to the highest time means the clock was only set back for a while.
        else if (jump > 0 && jump < (highest - last) / 2)
        {
            _now += Math.Max(0, machineTime - Math.Max(last, counted));
            counted = Math.Max(counted, machineTime);
        }
        _machine = new MachineTimes(machineTime, highest, counted);
    }
}
