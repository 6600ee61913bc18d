namespace Engine.Scene;

/// <summary>What a routine waits for before it continues.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { Frame, Scaled, Real, Condition, Inner }

    private Wait(Kind what, float seconds = 0, object? subject = null) => (What, Length, Subject) = (what, seconds, subject);

    internal Kind What { get; }
    internal float Length { get; }
    internal object? Subject { get; }

    /// <summary>Until the next frame.</summary>
    public static Wait Frame => default;

    /// <summary>Game time: stands still while the world is paused.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Scaled, seconds);

    /// <summary>Real time: keeps passing while the world is paused.</summary>
    public static Wait RealSeconds(float seconds) => new(Kind.Real, seconds);

    public static Wait Until(Func<bool> condition) => new(Kind.Condition, 0, condition);

    /// <summary>Runs an inner sequence to its end first.</summary>
    public static Wait Through(IEnumerator<Wait> inner) => new(Kind.Inner, 0, inner);
}

/// <summary>A sequence of steps spread over time. It belongs to the component that started it and ends with it.</summary>
public sealed class Routine
{
    private readonly World _world;
    private readonly Stack<IEnumerator<Wait>> _steps = new();
    private Wait _wait;
    private double _dueTime;
    private bool _isExecuting;

    internal Routine(World world, IEnumerator<Wait> steps)
    {
        _world = world;
        _steps.Push(steps);
    }

    public bool IsRunning => _steps.Count > 0;

    /// <summary>Ends the routine; its finally blocks run now.</summary>
    public void Stop()
    {
        // A sequence that stops its own routine is still executing; it can't be disposed from within.
        for (var isExecuting = _isExecuting; _steps.TryPop(out var steps); isExecuting = false)
        {
            if (!isExecuting)
                steps.Dispose();
        }
    }

    internal void Start() => Advance();

    internal void Step()
    {
        if (IsRunning && IsDue())
            Advance();
    }

    private bool IsDue() => _wait.What switch
    {
        Wait.Kind.Scaled => _world.Time >= _dueTime,
        Wait.Kind.Real => _world.RealTime >= _dueTime,
        Wait.Kind.Condition => ((Func<bool>)_wait.Subject!)(),
        _ => true,
    };

    private void Advance()
    {
        while (_steps.TryPeek(out var steps))
        {
            if (!MoveNext(steps))
            {
                if (_steps.TryPeek(out var top) && top == steps)
                    _steps.Pop().Dispose();
                continue;
            }
            if (!IsRunning)
            {
                steps.Dispose();
                return;
            }
            if (!BeginWait(steps.Current))
                continue;
            return;
        }
    }

    private bool MoveNext(IEnumerator<Wait> steps)
    {
        _isExecuting = true;
        try
        {
            return steps.MoveNext();
        }
        catch (Exception exception) when (_world.Failed is not null)
        {
            _world.Failed(exception);
            return false;
        }
        finally
        {
            _isExecuting = false;
        }
    }

    /// <summary>
    /// A wait that follows another of its kind starts when that one was due, not in the frame that noticed it, so that repeats
    /// are equally frequent at any frame rate.
    /// </summary>
    private double StartTimeOf(Wait.Kind lastKind, double now, float frameTime) =>
        lastKind == _wait.What && _dueTime <= now ? Math.Max(_dueTime, now - frameTime) : now;

    /// <summary>False when there is nothing to wait for.</summary>
    private bool BeginWait(Wait wait)
    {
        var lastKind = _wait.What;
        _wait = wait;
        switch (wait.What)
        {
            case Wait.Kind.Scaled:
                _dueTime = StartTimeOf(lastKind, _world.Time, _world.DeltaTime) + wait.Length;
                return true;
            case Wait.Kind.Real:
                _dueTime = StartTimeOf(lastKind, _world.RealTime, _world.RealDeltaTime) + wait.Length;
                return true;
            case Wait.Kind.Inner:
                _steps.Push((IEnumerator<Wait>)wait.Subject!);
                return false;
            default:
                return true;
        }
    }
}
