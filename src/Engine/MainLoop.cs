using System.Collections.Concurrent;
using System.Diagnostics;

namespace Engine;

/// <summary>Runs work from any thread, and every continuation of an awaited task, on the loop's thread, in order.</summary>
public sealed class MainLoop : SynchronizationContext
{
    private readonly ConcurrentQueue<(SendOrPostCallback Work, object? State)> _queue = new();
    private readonly AutoResetEvent _hasWork = new(false);

    /// <summary>Makes a loop the synchronization context of this thread.</summary>
    public static MainLoop Install()
    {
        var loop = new MainLoop();
        SetSynchronizationContext(loop);
        return loop;
    }

    /// <summary>Receives exceptions on the loop, which then continues. Without a handler, they end the program.</summary>
    public Action<Exception>? Failed { get; set; }

    public void Post(Action work) => Post(static state => ((Action)state!)(), work);

    public override void Post(SendOrPostCallback work, object? state)
    {
        _queue.Enqueue((work, state));
        _hasWork.Set();
    }

    /// <summary>No thread has to wait for the loop.</summary>
    public override void Send(SendOrPostCallback work, object? state) => throw new NotSupportedException();

    /// <summary>Runs work posted before this call; work posted meanwhile waits for the next.</summary>
    public void Pump()
    {
        for (var remaining = _queue.Count; remaining > 0 && _queue.TryDequeue(out var item); remaining--)
            Guard(item.Work, item.State);
    }

    /// <summary>Waits that long, in whole milliseconds, while running posted work, so that chained tasks don't take a frame each.</summary>
    public void PumpFor(TimeSpan time)
    {
        var start = Stopwatch.GetTimestamp();
        while ((int)(time - Stopwatch.GetElapsedTime(start)).TotalMilliseconds is > 0 and var milliseconds && _hasWork.WaitOne(milliseconds))
            Pump();
    }

    /// <summary>Runs work of the loop's own thread, such as a click or a frame, so that one failure doesn't end the game.</summary>
    public void Guard(SendOrPostCallback work, object? state = null)
    {
        try
        {
            work(state);
        }
        catch (Exception exception) when (Failed is not null)
        {
            Failed(exception);
        }
    }

    /// <summary>Pumps until the task has ended, for tests.</summary>
    public void RunUntil(Task task)
    {
        while (!task.IsCompleted)
        {
            Pump();
            if (!task.IsCompleted && _queue.IsEmpty)
                Thread.Yield();
        }
        Pump();
        task.GetAwaiter().GetResult();
    }
}
