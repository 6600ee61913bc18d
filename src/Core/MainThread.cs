namespace Quorvane.Core;

/// <summary>Hands work over to the loop from the tasks that began on it. What is awaited there comes back by itself.</summary>
public static class MainThread
{
    private static readonly AsyncLocal<MainLoop?> Loop = new();

    /// <summary>Remembers this thread's loop for all that starts from here; each session does so.</summary>
    public static void Init() => Loop.Value = SynchronizationContext.Current as MainLoop;

    /// <summary>Runs the action at the loop's next turn, or at once where no loop is.</summary>
    public static void Run(Action action)
    {
        if (Loop.Value is { } loop)
            loop.Post(action);
        else
            action();
    }
}
