namespace Quorvane.LocalBackend;

/// <summary>What the backend does by itself as time passes.</summary>
internal sealed class Scheduler(Store store, ServerTime time, TimeProvider clock) : IDisposable
{
    private static readonly DataPath CurrentTime = (DataPath)"Clock" / "time" / "minute";
    private static readonly DataPath LastMachineTime = (DataPath)"Settings" / "MachineMinute";
    private static readonly DataPath HighestMachineTime = (DataPath)"Settings" / "MachineHighest";
    // Not "MachineCounted": older versions stored a time there that may still be in the future.
    private static readonly DataPath CountedMachineTime = (DataPath)"Settings" / "MachineRecounted";
    private static readonly DataPath Times = (DataPath)"Live" / "Server" / "Time";
    private static readonly DataPath RuneDungeon = (DataPath)"Ranking" / "RuneDungeon";
    private static readonly TimeSpan TickInterval = TimeSpan.FromMinutes(1);

    private ITimer? _timer;
    private long _publishedHour;

    /// <summary>Resumes the clock from where it was when the game was closed.</summary>
    public static void ResumeClock(Transaction transaction, ServerTime time)
    {
        if (transaction.Read(CurrentTime) is not long now)
            return;
        var lastMachineTime = transaction.Read(LastMachineTime) as long? ?? now;
        time.Resume(now, new MachineTimes(
            lastMachineTime,
            transaction.Read(HighestMachineTime) as long? ?? lastMachineTime,
            transaction.Read(CountedMachineTime) as long? ?? 0));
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
        _timer!.Change(TickInterval - TimeSpan.FromMilliseconds(time.Now() % TickInterval.TotalMilliseconds), Timeout.InfiniteTimeSpan);
        var writeTask = WriteTime();
        _ = store.TryRun(KnightFriends.UpdateFriends);
        var hour = ServerDays.StartOfHour(time.Now());
        if (hour == _publishedHour)
            return writeTask;
        _publishedHour = hour;
        return PublishHour();
    }

    /// <summary>After a failure, as on a full disk, the next tick tries again.</summary>
    private async Task PublishHour()
    {
        var published = await Task.WhenAll(store.TryRun(EventSchedule.Publish), store.TryRun(PublishTimes));
        if (published.Contains(false))
            _publishedHour = 0;
    }

    private Task WriteTime()
    {
        var (now, machine) = time.Read();
        return store.TryRun(transaction =>
        {
            transaction.Write(CurrentTime, now);
            transaction.Write(LastMachineTime, machine.Last);
            transaction.Write(HighestMachineTime, machine.Highest);
            transaction.Write(CountedMachineTime, machine.Counted);
        });
    }

    private static void PublishTimes(Transaction transaction)
    {
        var now = transaction.Now;
        var published = transaction.ReadMap(Times);
        if (published?["Hour"] as long? == ServerDays.StartOfHour(now))
            return;
        var week = RankingWeek.Number(now);
        if (published?["Day"] as long? != ServerDays.StartOfDay(now))
            KnightFriends.SendRequests(transaction);
        if (published?["WeekCount"] as long? < week)
            CloseWeek(transaction, week - 1);
        ArenaBoard.UpdateRatings(transaction, week, RankingWeek.KnightProgress(now));
        UpdateRuneRivals(transaction, week, RankingWeek.KnightProgress(now));
        transaction.Write(Times, new Map
        {
            ["Day"] = ServerDays.StartOfDay(now),
            ["Hour"] = ServerDays.StartOfHour(now),
            ["Week"] = ServerDays.StartOfWeek(now),
            ["Month"] = ServerDays.StartOfMonth(now),
            ["WeekCount"] = week,
        });
    }

    /// <summary>Arena ratings carry over, the rune dungeon restarts. No lock is needed: nobody sees half-settled boards.</summary>
    private static void CloseWeek(Transaction transaction, long week)
    {
        ArenaBoard.Close(transaction, week);
        UpdateRuneRivals(transaction, week, 1);
        Boards.Close(transaction, RuneDungeon, week);
        transaction.Clear(RuneDungeon);
    }

    private static void UpdateRuneRivals(Transaction transaction, long week, double weekProgress) =>
        Rivals.UpdateScores(transaction, RuneDungeon, Rivals.GetRunePace(Boards.BestPlayerScore(transaction, RuneDungeon)), week, weekProgress);
}
