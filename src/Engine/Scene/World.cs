using Engine.Physics;

namespace Engine.Scene;

/// <summary>
/// Everything that lives and moves, with or without a window. Time only passes in <see cref="Step"/>: the window calls it once
/// a frame, tests and simulations in a loop.
/// </summary>
public sealed class World : IDisposable
{
    private const float MaxFrameTime = 0.1f;
    private const float UsualFixedStep = 0.02f;

    /// <summary>The shortest step as a fraction of the usual one; shorter steps would be too many.</summary>
    private const float MinStepScale = 0.05f;

    private readonly HashSet<SceneObject> _objects = [];
    private readonly List<TimeHold> _timeHolds = [];
    private int _lastId;

    /// <summary>Time not yet spent by fixed steps, in steps.</summary>
    private float _unspentSteps;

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

    /// <summary>Seconds since the start, whatever the game's speed. Very long frames count less; <see cref="Clock"/> has the exact time.</summary>
    public double RealTime { get; private set; }

    /// <summary>Game seconds of this step: the fixed step within fixed steps, the frame's length elsewhere.</summary>
    public float DeltaTime { get; private set; }

    public float RealDeltaTime { get; private set; }

    /// <summary>The time of the latest fixed step.</summary>
    public double FixedTime { get; private set; }

    public long Frame { get; private set; }

    /// <summary>How fast game time passes: the lowest speed of all holds, or 1 without any.</summary>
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

    /// <summary>Receives exceptions in a frame, which then continues. Without a handler they are thrown: tests notice.</summary>
    public Action<Exception>? Failed { get; set; }

    public IReadOnlyCollection<SceneObject> Objects => _objects;

    internal StepList Steps { get; }
    internal List<Component> RoutineOwners { get; } = [];
    internal Graphics.ViewList Views { get; } = new();

    /// <summary>A new object, switched off until <see cref="SceneObject.IsActive"/> is set.</summary>
    public SceneObject Create(string name)
    {
        var created = new SceneObject(this, name, ++_lastId);
        _objects.Add(created);
        return created;
    }

    /// <summary>Limits how fast time passes until the result is disposed.</summary>
    /// <param name="speed">The highest speed, read every frame; without it, time stands still.</param>
    public TimeHold HoldTime(Func<float>? speed = null) => new(_timeHolds, speed ?? (static () => 0));

    /// <summary>Lets that many real seconds pass. After a long pause the calendar catches up, the game doesn't.</summary>
    public void Step(float seconds)
    {
        Clock.Advance(TimeSpan.FromSeconds(seconds));
        RealDeltaTime = Math.Min(seconds, MaxFrameTime);
        RealTime += RealDeltaTime;
        var speed = TimeScale;
        var scaledSeconds = RealDeltaTime * speed;
        Frame++;
        Steps.RunStarts();
        // Slow motion needs shorter steps, or it would stutter.
        RunFixedSteps(scaledSeconds, UsualFixedStep * Math.Clamp(speed, MinStepScale, 1));
        DeltaTime = scaledSeconds;
        Time += scaledSeconds;
        Steps.RunStarts();
        Steps.RunFrame();
        StepRoutines();
        Steps.RunLate();
    }

    public void Dispose()
    {
        foreach (var sceneObject in _objects.ToArray())
            sceneObject.Destroy();
    }

    internal void Remove(SceneObject destroyed) => _objects.Remove(destroyed);

    private void RunFixedSteps(float scaledSeconds, float stepLength)
    {
        _unspentSteps += scaledSeconds / stepLength;
        // The tolerance keeps a frame of exactly one step from running none or two.
        for (; scaledSeconds > 0 && _unspentSteps >= 1 - 5e-4f; _unspentSteps--)
        {
            DeltaTime = stepLength;
            FixedTime += stepLength;
            IsInFixedStep = true;
            Steps.RunFixed();
            Space.Step();
            IsInFixedStep = false;
        }
    }

    private void StepRoutines()
    {
        var keptCount = 0;
        var count = RoutineOwners.Count;
        for (var i = 0; i < count; i++)
        {
            var owner = RoutineOwners[i];
            if (owner.StepRoutines())
                RoutineOwners[keptCount++] = owner;
        }
        RoutineOwners.RemoveRange(keptCount, count - keptCount);
    }
}
