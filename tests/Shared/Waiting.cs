using System.Diagnostics;

namespace Quorvane.Tests;

/// <summary>Waits for what must happen, but not for ever: what never does fails its test by name.</summary>
internal static class Waiting
{
    /// <param name="scene">What was there instead.</param>
    public static void Until(Func<bool> hasHappened, Action passTime, Func<string>? scene = null)
    {
        for (var waited = Stopwatch.StartNew(); !hasHappened(); passTime())
        {
            if (waited.Elapsed > Surroundings.TimeLimit)
                throw new TimeoutException("It never happened. " + scene?.Invoke());
        }
    }

    public static void Wait(this MainLoop loop, Task task) => loop.RunUntil(task.WaitAsync(Surroundings.TimeLimit));

    public static T Wait<T>(this MainLoop loop, Task<T> task)
    {
        loop.Wait((Task)task);
        return task.Result;
    }
}
