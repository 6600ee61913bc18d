using System.Collections.Concurrent;

namespace Quorvane.Tests.LocalBackend;

/// <summary>What nobody waits for can fail, too, as when the disk is full or the database is damaged.</summary>
public sealed class BackgroundFailureTests
{
    /// <summary>No other test fails for this reason.</summary>
    private const string Reason = "no such table: node";

    private static readonly Dictionary<string, Action<TestBackend>> Work = new()
    {
        ["a minute passes"] = static test => test.Clock.Advance(TimeSpan.FromMinutes(1)),
        ["an hour passes"] = static test => test.Clock.Advance(TimeSpan.FromHours(1)),
        ["the computer wakes up"] = static test =>
        {
            test.Clock.SetUtcNow(test.Clock.GetUtcNow().AddDays(1));
            test.Backend.CatchUp();
        },
        ["the player signs out"] = static test => test.Backend.Authentication.SignOut(),
        ["the game listens"] = static test => test.Documents.Listen((DataPath)"Server" / "Time", static _ => { }).Dispose(),
    };

    public static TheoryData<string> Moments => [.. Work.Keys];

    [Theory]
    [MemberData(nameof(Moments))]
    public void A_failure_that_nobody_awaits_is_one_line_in_the_log(string moment)
    {
        var (log, unobserved) = (new ConcurrentQueue<string>(), new ConcurrentQueue<string>());
        void Note(object? _, UnobservedTaskExceptionEventArgs failure) => unobserved.Enqueue(failure.Exception.ToString());
        TaskScheduler.UnobservedTaskException += Note;
        Log.SendTo(log.Enqueue);
        Fail(Work[moment]);
        Log.SendTo(null);
        // Only the garbage collector finds out that nobody has looked at a failure.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        TaskScheduler.UnobservedTaskException -= Note;

        Assert.DoesNotContain(unobserved, static failure => failure.Contains(Reason, StringComparison.Ordinal));
        Assert.Equal($"[Backend] The store failed: SQLite Error 1: '{Reason}'.", Assert.Single(log.Distinct()));
    }

    [Fact]
    public void The_games_clock_never_goes_back_on_a_full_disk()
    {
        using var test = new TestBackend();
        using var session = new Session(new World(start: test.Clock.GetUtcNow()));
        BackendHost.Current = test.Backend;
        var database = new TreeDatabaseManager(new NetworkManager());
        database.SetUser("u");
        Listen();
        test.Execute("CREATE TRIGGER full BEFORE INSERT ON node BEGIN SELECT RAISE(FAIL, 'full'); END");
        test.Clock.Advance(TimeSpan.FromHours(3));
        session.World.Clock.Advance(TimeSpan.FromHours(3));
        // As when the player returns to the window.
        Listen();
        Assert.Equal(test.Now, TimeUtils.GetCurrentTime());
        database.Quit();

        void Listen()
        {
            database.StartSubscribe();
            test.Wait(test.Documents.Get((DataPath)"Server" / "Time"));
        }
    }

    private static void Fail(Action<TestBackend> work)
    {
        using var test = new TestBackend();
        test.Execute("ALTER TABLE node RENAME TO away");
        work(test);
        Assert.Equal(BackendFailure.Unavailable, test.Failure(() => test.Documents.Get((DataPath)"Server" / "Time")));

        test.Execute("ALTER TABLE away RENAME TO node");
        // Doesn't wait for the next full hour.
        long Hour() => (long)test.Wait(test.Documents.Get((DataPath)"Server" / "Time"))!.Fields["Hour"]!;
        for (var minutes = 0; minutes < 50 && test.Now - Hour() >= TimeSpan.MillisecondsPerHour; minutes++)
            test.Clock.Advance(TimeSpan.FromMinutes(1));
        Assert.InRange(test.Now - Hour(), 0, TimeSpan.MillisecondsPerHour - 1);
    }
}
