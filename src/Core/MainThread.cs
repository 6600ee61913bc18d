namespace Quorvane.Core;

/// <summary>Posts work to the loop from tasks that were started on it. Awaited code returns there by itself.</summary>
public static class MainThread
{
    private static readonly AsyncLocal<MainLoop?> Loop = new();

    /// <summary>Remembers this thread's loop for tasks started from here; each session does so.</summary>
    public static void Init() => Loop.Value = SynchronizationContext.Current as MainLoop;

    /// <summary>Runs the action in the loop's next turn, or at once without a loop.</summary>
    public static void Run(Action action)
    {
        if (Loop.Value is { } loop)
            loop.Post(action);
        else
            action();
    }
}
