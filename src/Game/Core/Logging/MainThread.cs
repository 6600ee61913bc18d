namespace Quorvane.Core;

/// <summary>Hands work over to the loop from the tasks that began on it. What is awaited there comes back by itself.</summary>
public static class MainThread
{
    private static readonly AsyncLocal<SynchronizationContext?> _context = new();

    /// <summary>Remembers this thread's loop for all that starts from here.</summary>
    public static void Init() => _context.Value = SynchronizationContext.Current;

    /// <summary>Runs the action at the loop's next turn, or at once where no loop is.</summary>
    public static void Run(Action action)
    {
        if (_context.Value is { } loop)
            loop.Post(static work => ((Action)work!)(), action);
        else
            action();
    }
}
