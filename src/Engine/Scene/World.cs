using Engine.Physics;

namespace Engine.Scene;

/// <summary>
/// Everything that lives and moves, with or without a window. <see cref="Step"/> is the only thing that lets time pass:
/// the window calls it once a frame, tests and simulations in a loop.
/// </summary>
public sealed class World : IDisposable
{
    private const float MaxFrameTime = 0.1f;
    private const float UsualFixedStep = 0.02f;

    /// <summary>Of the usual length; shorter ones would be too many.</summary>
    private const float MinStepScale = 0.05f;

    private readonly HashSet<SceneObject> _objects = [];
    private readonly List<TimeHold> _timeHolds = [];
    private int _numbers;

    /// <summary>Time that no fixed step has spent yet, as a share of one.</summary>
    private float _unspent;

    public World(int seed = 0, DateTimeOffset? start = null)
    {
        Random = new RandomSource(seed);
        Clock = new WorldClock(start ?? new DateTimeOffset(2026, 1, 1, 0, 0, 0, TimeSpan.Zero));
        Space = new Space();
        Steps = new StepList(this);
    }

    public RandomSource Random { get; }
    public WorldClock Clock { get; }
    public Space Space { get; }

    /// <summary>Game seconds since the start; stand still while <see cref="TimeScale"/> is 0.</summary>
    public double Time { get; private set; }

    /// <summary>Seconds since the start, whatever the game's speed.</summary>
    public double RealTime { get; private set; }

    /// <summary>Game seconds of this step: the fixed step within fixed steps, the frame's length elsewhere.</summary>
    public float DeltaTime { get; private set; }

    public float RealDeltaTime { get; private set; }

    /// <summary>The time of the fixed step last begun.</summary>
    public double FixedTime { get; private set; }

    public long Frame { get; private set; }

    /// <summary>How fast game time passes. Of those who hold it the strictest decides; it runs at 1 when nobody does.</summary>
    public float TimeScale
    {
        get
        {
            if (_timeHolds.Count == 0)
                return 1;
            var slowest = float.MaxValue;
            foreach (var hold in _timeHolds)
                slowest = Math.Min(slowest, hold.Speed);
            return slowest;
        }
    }

    public bool IsInFixedStep { get; private set; }

    /// <summary>Hears what fails in a frame, which then goes on. Without a listener the failure ends it: tests notice.</summary>
    public Action<Exception>? Failed { get; set; }

    public IReadOnlyCollection<SceneObject> Objects => _objects;

    internal StepList Steps { get; }
    internal List<Component> RoutineOwners { get; } = [];
    internal Graphics.ViewList Views { get; } = new();

    /// <summary>A new object, switched off until <see cref="SceneObject.IsActive"/> is set.</summary>
    public SceneObject Create(string name)
    {
        var created = new SceneObject(this, name, ++_numbers);
        _objects.Add(created);
        return created;
    }

    /// <summary>Has a say in how fast time passes, until the result is disposed.</summary>
    /// <param name="speed">The highest speed meanwhile, asked for in every frame; without it time stands still.</param>
    public TimeHold HoldTime(Func<float>? speed = null) => new(_timeHolds, speed ?? (static () => 0));

    /// <summary>Lets that many real seconds pass. After a long pause the calendar catches up, the game doesn't.</summary>
    public void Step(float seconds)
    {
        Clock.Advance(TimeSpan.FromSeconds(seconds));
        RealDeltaTime = Math.Min(seconds, MaxFrameTime);
        RealTime += RealDeltaTime;
        var speed = TimeScale;
        var scaled = RealDeltaTime * speed;
        Frame++;
        Steps.RunStarts();
        // Slow time passes in shorter steps, else it would jerk.
        RunFixedSteps(scaled, UsualFixedStep * Math.Clamp(speed, MinStepScale, 1));
        DeltaTime = scaled;
        Time += scaled;
        Steps.RunStarts();
        Steps.RunFrame();
        StepRoutines();
        Steps.RunLate();
    }

    public void Dispose()
    {
        foreach (var left in _objects.ToArray())
            left.Destroy();
    }

    internal void Forget(SceneObject gone) => _objects.Remove(gone);

    private void RunFixedSteps(float scaled, float length)
    {
        _unspent += scaled / length;
        // A hair of tolerance keeps a frame of exactly one step from doing now none, now two.
        for (; scaled > 0 && _unspent >= 1 - 5e-4f; _unspent--)
        {
            DeltaTime = length;
            FixedTime += length;
            IsInFixedStep = true;
            Steps.RunFixed();
            Space.Step();
            IsInFixedStep = false;
        }
    }

    private void StepRoutines()
    {
        var kept = 0;
        var count = RoutineOwners.Count;
        for (var i = 0; i < count; i++)
        {
            var owner = RoutineOwners[i];
            if (owner.StepRoutines())
                RoutineOwners[kept++] = owner;
        }
        RoutineOwners.RemoveRange(kept, count - kept);
    }
}
