using System.Collections.Concurrent;

namespace Quorvane.Tests.Startup;

public class RehearsalTests
{
    /// <summary>Nobody would notice that it fails, but everybody would wait longer.</summary>
    [Fact]
    public async Task The_rehearsal_gets_into_the_lobby()
    {
        var failures = new ConcurrentQueue<string>();
        Log.SendTo(line =>
        {
            if (line.Contains("Exception"))
                failures.Enqueue(line);
        });

        Rehearsal.ReadSave();
        Assert.True(await Task.Factory.StartNew(Rehearsal.EnterGame, TaskCreationOptions.LongRunning));
        Assert.Empty(failures);
    }
}
