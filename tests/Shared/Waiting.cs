using System.Diagnostics;

namespace Quorvane.Tests;

/// <summary>Waits for a condition, and fails the test if it never holds.</summary>
internal static class Waiting
{
    /// <param name="scene">Describes what was there instead.</param>
    public static void Until(Func<bool> hasHappened, Action passTime, Func<string>? scene = null)
    {
        for (var waited = Stopwatch.StartNew(); !hasHappened(); passTime())
        {
            if (waited.Elapsed > TestEnvironment.TimeLimit)
                throw new TimeoutException($"The condition isn't met after {waited.Elapsed.TotalMinutes:0} minutes. {scene?.Invoke()}");
        }
    }

    public static void Wait(this MainLoop loop, Task task) => loop.RunUntil(task.WaitAsync(TestEnvironment.TimeLimit));

    public static T Wait<T>(this MainLoop loop, Task<T> task)
    {
        loop.Wait((Task)task);
        return task.Result;
    }
}
