using Engine.Physics;
using Engine.Scene;

namespace Engine.Tests.Scene;

public sealed partial class WorldTests
{
    private readonly World _world = new();
    private readonly List<string> _calls = [];

    [Fact]
    public void Callbacks_run_in_order()
    {
        var probe = Add<Probe>();
        Assert.Empty(_calls);
        probe.Object.IsActive = true;
        Assert.Equal(["wake", "activated"], _calls);
        _calls.Clear();
        _world.Step(0.02f);
        Assert.Equal(["started", "fixed", "frame", "late"], _calls);
        _calls.Clear();
        probe.Object.IsActive = false;
        probe.Object.IsActive = true;
        probe.Object.Destroy();
        Assert.Equal(["deactivated", "activated", "deactivated", "destroyed"], _calls);
        Assert.False(probe.Exists());
    }

    [Fact]
    public void A_routine_runs_at_once_to_its_first_wait_and_ends_with_its_owner()
    {
        var probe = Add<Probe>();
        probe.Object.IsActive = true;
        probe.StartRoutine(Steps());
        Assert.Equal("one", _calls[^1]);
        _world.Step(0.05f);
        Assert.Equal("one", _calls.FindLast(call => call is "one" or "two"));
        _world.Step(0.06f);
        Assert.Contains("two", _calls);
        probe.Object.IsActive = false;
        Assert.Equal("cleaned", _calls.Find(call => call == "cleaned"));

        IEnumerator<Wait> Steps()
        {
            try
            {
                _calls.Add("one");
                yield return Wait.Seconds(0.1f);
                _calls.Add("two");
                yield return Wait.Seconds(100);
                _calls.Add("never");
            }
            finally
            {
                _calls.Add("cleaned");
            }
        }
    }

    [Fact]
    public void Children_that_detach_when_switched_off_dont_keep_others_running()
    {
        var parent = _world.Create("parent");
        var children = Enumerable.Range(0, 4).Select(i => parent.AddChild(i.ToString()).Add<Leaver>()).ToArray();
        parent.IsActive = true;
        Assert.All(children, child => Assert.True(child.IsRunning));
        parent.IsActive = false;
        Assert.All(children, child => Assert.False(child.IsRunning));
    }

    [Fact]
    public void A_child_that_its_parent_switches_off_while_deactivating_stops()
    {
        var parent = _world.Create("parent");
        parent.Add<Collector>();
        var child = parent.AddChild("child").Add<Probe>();
        parent.IsActive = true;
        parent.IsActive = false;
        Assert.False(child.IsRunning);
        Assert.False(child.Object.IsActiveInScene);
    }

    [Fact]
    public void A_paused_world_stands_still_while_real_time_runs()
    {
        var probe = Add<Probe>();
        probe.Object.IsActive = true;
        _world.HoldTime();
        _world.Step(0.1f);
        Assert.Equal(0, _world.Time);
        Assert.Equal(0.1, _world.RealTime, 4);
        Assert.DoesNotContain("fixed", _calls);
    }

    [Fact]
    public void The_slowest_time_hold_wins()
    {
        Add<Probe>().Object.IsActive = true;
        using (_world.HoldTime(static () => 0.5f))
        {
            using (_world.HoldTime())
                _world.Step(0.1f);
            _world.Step(0.1f);
        }
        Assert.Equal(0.05, _world.Time, 4);
        // Slowed time shortens steps.
        Assert.InRange(_calls.Count(static call => call == "fixed"), 4, 5);
        _world.Step(0.1f);
        Assert.Equal(0.15, _world.Time, 4);
    }

    /// <summary>A nested routine may even stop it in the middle of a step.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_routine_releases_time_however_it_ends(bool byItself)
    {
        var probe = Add<Probe>();
        probe.Object.IsActive = true;
        probe.StartRoutine(Outer());
        Assert.Equal(0, _world.TimeScale);
        if (!byItself)
            probe.StopAllRoutines();
        _world.Step(0.1f);
        Assert.Equal(1, _world.TimeScale);

        IEnumerator<Wait> Outer()
        {
            using var hold = _world.HoldTime();
            yield return Wait.Through(Inner());
        }

        IEnumerator<Wait> Inner()
        {
            using var hold = _world.HoldTime();
            yield return Wait.Frame;
            probe.StopAllRoutines();
            yield return Wait.Frame;
        }
    }

    [Fact]
    public void A_failing_component_doesnt_stop_others()
    {
        var failures = new List<Exception>();
        _world.Failed = failures.Add;
        var broken = _world.Create("broken");
        broken.Add(new Broken());
        broken.IsActive = true;
        Add<Probe>().Object.IsActive = true;
        _calls.Clear();
        _world.Step(0.02f);
        _world.Step(0.02f);
        Assert.Equal(["started", "fixed", "frame", "late", "fixed", "frame", "late"], _calls);
        Assert.Equal(2, failures.Count);
    }

    [Fact]
    public void Clock_timers_repeat_on_time_until_they_are_disposed()
    {
        var times = new List<long>();
        using (_world.Clock.CreateTimer(_ => times.Add(_world.Clock.GetTimestamp() / TimeSpan.TicksPerMillisecond),
            null, TimeSpan.FromSeconds(1), TimeSpan.FromSeconds(2)))
        {
            for (var i = 0; i < 11; i++)
                _world.Step(0.5f);
        }
        _world.Step(10);
        Assert.Equal([1000, 3000, 5000], times);
    }

    [Fact]
    public void After_a_long_pause_only_the_calendar_catches_up()
    {
        Add<Probe>().Object.IsActive = true;
        var before = _world.Clock.GetUtcNow();
        _world.Step(3600);
        Assert.Equal(TimeSpan.FromHours(1), _world.Clock.GetUtcNow() - before);
        Assert.InRange(_world.Time, 0, 0.2);
        Assert.InRange(_calls.Count(static call => call == "fixed"), 1, 10);
    }

    [Fact]
    public void Switching_one_off_keeps_the_others_stepping()
    {
        var (first, second) = (Add<Probe>(), Add<Probe>());
        first.Object.IsActive = second.Object.IsActive = true;
        _world.Step(0.02f);
        first.Object.IsActive = false;
        _calls.Clear();
        _world.Step(0.02f);
        Assert.Equal(["fixed", "frame", "late"], _calls);
    }

    private T Add<T>(int layer = 0) where T : Component, new()
    {
        var added = _world.Create("probe");
        added.Layer = layer;
        var component = added.Add<T>();
        if (component is Probe probe)
            probe.Calls = _calls;
        return component;
    }

    private sealed class Broken : Component
    {
        protected internal override void FrameStep() => throw new InvalidOperationException("broken");
    }

    /// <summary>Every second one detaches when deactivated.</summary>
    private sealed class Leaver : Component
    {
        protected override void Deactivated()
        {
            if (Object.Id % 2 == 0)
            {
                Object.IsActive = false;
                Object.SetParent(null);
            }
        }
    }

    private sealed class Collector : Component
    {
        protected override void Deactivated() => Object.Find("child")!.IsActive = false;
    }

    private sealed class Probe : Component
    {
        public List<string> Calls { get; set; } = [];

        protected override void Wake() => Calls.Add("wake");
        protected override void Activated() => Calls.Add("activated");
        protected override void Started() => Calls.Add("started");
        protected internal override void FixedStep() => Calls.Add("fixed");
        protected internal override void FrameStep() => Calls.Add("frame");
        protected internal override void LateStep() => Calls.Add("late");
        protected override void Deactivated() => Calls.Add("deactivated");
        protected override void Destroyed() => Calls.Add("destroyed");
        protected internal override void ContactEnter(Collider other) => Calls.Add("enter");
        protected internal override void ContactExit(Collider other) => Calls.Add("exit");
    }
}
