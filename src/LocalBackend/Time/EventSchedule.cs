namespace Quorvane.LocalBackend;

/// <summary>Publishes when each event runs. Seasons recur; each raises the event's version.</summary>
internal static class EventSchedule
{
    /// <summary>A Monday; all seasons are counted from it.</summary>
    private const long FirstDay = 1_767_571_200_000;

    private const long NoEnd = -1;

    private static readonly DataPath Published = (DataPath)"Live" / "Server" / "EventAll";
    private static readonly DataPath RotationBoards = "RotationEvents";

    /// <summary>They take turns, a week each.</summary>
    private static readonly string[] RushEvents = ["RushSummonEquip", "RushEnergy", "RushMine"];

    private static readonly Season[] Seasons =
    [
        .. MainEvent.All.OfType<Festival>().Select(static row => new Season(row.Type.ToString(), row.EveryDays, row.FromDay, row.Days)),
        .. RushEvents.Select(static (name, index) => new Season(name, EveryDays: 7 * RushEvents.Length, FromDay: 7 * index, Days: 7) { IsRush = true }),
    ];

    public static void Publish(Transaction transaction)
    {
        var published = transaction.ReadMap(Published) ?? [];
        var schedule = new Map();
        foreach (var minigame in MainEvent.All.Where(static row => row is not Festival))
            Add(schedule, minigame.Type.ToString(), FirstDay, NoEnd, 1, transaction.Now);
        foreach (var season in Seasons)
        {
            var previous = published.GetValueOrDefault(season.Name) as Map;
            var (start, version) = AdvanceSeason(transaction, season, previous);
            Add(schedule, season.Name, start, start + season.Length, version, transaction.Now);
            if (season.IsRush)
            {
                Rivals.UpdateScores(transaction, RotationBoards / season.Name, Rivals.RushPace, version, season.ProgressAfter(transaction.Now - start));
                continue;
            }
            // A festival's shop and packages stay open until the next one resets their currency.
            foreach (var suffix in new[] { "_shop", "_package" })
                Add(schedule, season.Name + suffix, start, start + season.Interval, version, transaction.Now);
        }
        if (Values.Serialize(schedule) != transaction.ReadText(Published))
            transaction.Write(Published, schedule);
    }

    /// <summary>However many rush events were missed, only one is settled: players get the reward of the last one they took part in.</summary>
    private static (long Start, long Version) AdvanceSeason(Transaction transaction, Season season, Map? previous)
    {
        var start = season.StartAt(transaction.Now);
        // A restored backup knows another database's seasons, and only accepts a higher version as a new one.
        if (previous?.GetValueOrDefault("start") is not long lastStart || previous.GetValueOrDefault("ver") is not long version)
            return (start, season.NumberAt(start));
        if (start <= lastStart)
            return (lastStart, version);
        // This way festivals keep their version, and players their progress, if this database is lost.
        if (!season.IsRush)
            return (start, Math.Max(version + 1, season.NumberAt(start)));
        Rivals.UpdateScores(transaction, RotationBoards / season.Name, Rivals.RushPace, version, 1);
        Boards.Close(transaction, RotationBoards / season.Name, version);
        transaction.Clear(RotationBoards / season.Name);
        return (start, version + 1);
    }

    private static void Add(Map schedule, string name, long start, long end, long version, long now) => schedule[name] = new Map
    {
        ["name"] = name,
        ["on"] = true,
        ["start"] = start,
        ["end"] = end,
        ["ver"] = version,
        // Changes the document once the event is over, so that every listener is called again.
        ["isOver"] = end != NoEnd && now >= end,
    };

    private sealed record Season(string Name, int EveryDays, int FromDay, int Days)
    {
        /// <summary>Rush events have a board. As soon as one ends, its next season is published, so that its ranks are settled at once.</summary>
        public bool IsRush { get; init; }

        public long Length => Days * TimeUtils.OneDayMillisecond;

        /// <summary>From one season to the next.</summary>
        public long Interval => EveryDays * TimeUtils.OneDayMillisecond;

        /// <summary>The rivals' progress after that time, from 0 to 1. It ends an hour early, so that no player is overtaken too late to respond.</summary>
        public double ProgressAfter(long elapsed) => Math.Clamp(elapsed / (double)(Length - TimeUtils.OneHourMillisecond), 0, 1);

        public long NumberAt(long start) => Math.Max(1, (start - FirstDay) / Interval + 1);

        public long StartAt(long now)
        {
            var first = FirstDay + FromDay * TimeUtils.OneDayMillisecond;
            var latest = first + (long)Math.Floor((now - first) / (double)Interval) * Interval;
            return IsRush && now >= latest + Length ? latest + Interval : latest;
        }
    }
}
