namespace Quorvane.LocalBackend;

/// <summary>What the backend does by itself as time passes.</summary>
internal sealed class Calendar(Store store, ServerTime time, TimeProvider clock) : IDisposable
{
    private static readonly DataPath Minute = (DataPath)"Clock" / "time" / "minute";
    private static readonly DataPath LastOfMachine = (DataPath)"Settings" / "MachineMinute";
    private static readonly DataPath HighestOfMachine = (DataPath)"Settings" / "MachineHighest";
    private static readonly DataPath CountedOfMachine = (DataPath)"Settings" / "MachineCounted";
    private static readonly DataPath Times = (DataPath)"Live" / "Server" / "Time";
    private static readonly DataPath RuneDungeon = (DataPath)"Ranking" / "RuneDungeon";
    private static readonly TimeSpan Period = TimeSpan.FromMinutes(1);

    private ITimer? _timer;
    private long _hour;

    /// <summary>Resumes the clock from where it was when the game was closed.</summary>
    public static void SetClock(Transaction transaction, ServerTime time)
    {
        if (transaction.Read(Minute) is not long now)
            return;
        var lastMachineTime = transaction.Read(LastOfMachine) as long? ?? now;
        time.Resume(now, new MachineTimes(
            lastMachineTime, transaction.Read(HighestOfMachine) as long? ?? lastMachineTime, transaction.Read(CountedOfMachine) as long? ?? lastMachineTime));
    }

    /// <summary>Catches up on what was missed while closed, then ticks every minute.</summary>
    public Task Start()
    {
        _timer = clock.CreateTimer(_ => Tick(), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        return Tick();
    }

    /// <summary>Ticks at once, as when the computer has slept. Does nothing before the start or after the end.</summary>
    public Task CatchUp() => _timer is null ? Task.CompletedTask : Tick();

    public void Dispose()
    {
        _timer?.Dispose();
        _timer = null;
        WriteTime();
    }

    /// <summary>Event seasons change before the reset times are published, because resets depend on them.</summary>
    private Task Tick()
    {
        // Set again each time: after a sleep, the full minutes fall elsewhere.
        _timer!.Change(Period - TimeSpan.FromMilliseconds(time.Now() % Period.TotalMilliseconds), Timeout.InfiniteTimeSpan);
        var minute = WriteTime();
        _ = store.TryRun(KnightFriends.Visit);
        var hour = ServerDays.Hour(time.Now());
        if (hour == _hour)
            return minute;
        _hour = hour;
        return PublishHour();
    }

    /// <summary>After a failure, as on a full disk, the next tick tries again.</summary>
    private async Task PublishHour()
    {
        var published = await Task.WhenAll(store.TryRun(EventSchedule.Publish), store.TryRun(PublishTimes));
        if (published.Contains(false))
            _hour = 0;
    }

    private Task WriteTime()
    {
        var (now, machine) = time.Read();
        return store.TryRun(transaction =>
        {
            transaction.Write(Minute, now);
            transaction.Write(LastOfMachine, machine.Last);
            transaction.Write(HighestOfMachine, machine.Highest);
            transaction.Write(CountedOfMachine, machine.Counted);
        });
    }

    private static void PublishTimes(Transaction transaction)
    {
        var now = transaction.Now;
        var published = transaction.ReadMap(Times);
        if (published?["Hour"] as long? == ServerDays.Hour(now))
            return;
        var week = RankingWeek.Count(now);
        if (published?["Day"] as long? != ServerDays.Day(now))
            KnightFriends.Introduce(transaction);
        if (published?["WeekCount"] as long? < week)
            CloseWeek(transaction, week - 1);
        ArenaBoard.UpdateRatings(transaction, week, RankingWeek.KnightProgress(now));
        RaceForRunes(transaction, week, RankingWeek.KnightProgress(now));
        transaction.Write(Times, new Map
        {
            ["Day"] = ServerDays.Day(now),
            ["Hour"] = ServerDays.Hour(now),
            ["Week"] = ServerDays.Week(now),
            ["Month"] = ServerDays.Month(now),
            ["WeekCount"] = week,
        });
    }

    /// <summary>Arena ratings carry over, the rune dungeon restarts. No lock is needed: nobody sees half-settled boards.</summary>
    private static void CloseWeek(Transaction transaction, long week)
    {
        ArenaBoard.Close(transaction, week);
        RaceForRunes(transaction, week, 1);
        Boards.Close(transaction, "Ranking", "RuneDungeon", week);
        Boards.Empty(transaction, "Ranking", "RuneDungeon");
    }

    private static void RaceForRunes(Transaction transaction, long week, double weekProgress) =>
        Rivals.UpdateScores(transaction, RuneDungeon, Rivals.RunesAfter(Boards.BestPlayerScore(transaction, "Ranking", "RuneDungeon")), week, weekProgress);
}
