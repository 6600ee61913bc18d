namespace Quorvane;

/// <summary>
/// One running game. The static entry points (registry, texts, clock, running battle) lead here,
/// so that many games can run side by side, one on each thread.
/// </summary>
public sealed class Session : IDisposable
{
    [ThreadStatic] private static Session? _current;

    private static int _stateCount;
    private readonly Session? _outerSession = _current;
    private object?[] _states = new object?[16];

    public Session(World world)
    {
        World = world;
        _current = this;
        MainThread.Init();
    }

    public static Session Current => _current ?? throw new InvalidOperationException("No game runs on this thread.");

    public static bool IsRunning => _current is not null;

    public World World { get; }

    /// <summary>Not a <c>State</c>, because every fighter reads it many times a frame.</summary>
    internal object? Battle { get; set; }

    /// <summary>Where this installation stores its files; null, as in tests, stores nothing.</summary>
    public string? DataFolder { get; init; }

    /// <summary>A path in the data folder, or null without one.</summary>
    public string? PathOf(string file) => DataFolder is null ? null : Path.Combine(DataFolder, file);

    /// <summary>The current game's state for a static entry point; created on first use.</summary>
    public static T State<T>() where T : class, new()
    {
        var session = Current;
        var slot = Slot<T>.Index;
        if (slot >= session._states.Length)
            Array.Resize(ref session._states, Math.Max(slot + 1, session._states.Length * 2));
        return (T)(session._states[slot] ??= new T());
    }

    /// <summary>Ends the game, on any thread; disposes its states, in any order.</summary>
    public void Dispose()
    {
        var previous = _current;
        _current = this;
        for (var slot = _states.Length - 1; slot >= 0; slot--)
            (_states[slot] as IDisposable)?.Dispose();
        _states = new object?[16];
        Battle = null;
        _current = previous == this ? _outerSession : previous;
    }

    private static class Slot<T>
    {
        public static readonly int Index = Interlocked.Increment(ref _stateCount) - 1;
    }
}
