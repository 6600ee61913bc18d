using static Quorvane.Registry.TimerManager.TimerType;

namespace Quorvane.Tests.Registry;

public class TimerManagerTests
{
    private readonly TimerManager _timers = new();
    private int _fired;

    [Fact]
    public void A_repeating_timer_fires_once_a_frame_and_starts_again_from_zero()
    {
        _timers.StartRepeatingTimer(TwoMinute, 120, Fire);

        _timers.UpdateTimers(119);
        Assert.Equal(0, _fired);
        _timers.UpdateTimers(250);
        Assert.Equal(1, _fired);
        Assert.Equal(120, _timers.GetRemainingTime(TwoMinute));
    }

    [Fact]
    public void A_paused_timer_stands_still()
    {
        _timers.StartRepeatingTimer(TwoMinute, 10, Fire);
        _timers.PauseTimer(TwoMinute);
        _timers.UpdateTimers(50);
        _timers.ResumeTimer(TwoMinute);
        _timers.UpdateTimers(4);

        Assert.Equal(0, _fired);
        Assert.Equal(4, _timers.GetElapsedTime(TwoMinute));
    }

    [Fact]
    public void A_timer_that_starts_itself_again_stays()
    {
        _timers.StartDelayedTimer(HonorPolling, 1, () =>
        {
            Fire();
            _timers.StartDelayedTimer(HonorPolling, 5, Fire);
        });

        _timers.UpdateTimers(1);
        Assert.True(_timers.IsTimerRunning(HonorPolling));
        _timers.UpdateTimers(5);
        Assert.Equal(2, _fired);
        Assert.False(_timers.IsTimerRunning(HonorPolling));
    }

    [Fact]
    public void An_immediate_timer_counts_from_its_first_run()
    {
        _timers.StartRepeatingTimer(EnergyRecovery, 10, Fire, executeImmediately: true, elapsedTime: 9);
        _timers.UpdateTimers(5);

        Assert.Equal(1, _fired);
    }

    private void Fire() => _fired++;
}
