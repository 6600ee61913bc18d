using Quorvane.LocalBackend;
using Map = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace Quorvane.Tests.LocalBackend;

public sealed class SchedulerTests : IDisposable
{
    private const long DayLength = 86_400_000;

    private readonly TestBackend _test = new();

    public void Dispose() => _test.Dispose();

    [Fact]
    public void The_reset_times_follow_the_clock()
    {
        static long At(int month, int day, int hour = 0) => new DateTimeOffset(2026, month, day, hour, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();
        var times = Published("Time");
        Assert.Equal((At(3, 10), At(3, 10, 12), At(3, 9), At(3, 1)), (times["Day"], times["Hour"], times["Week"], times["Month"]));

        _test.Clock.Advance(TimeSpan.FromHours(11.99));
        Assert.Equal(times["WeekCount"], Published("Time")["WeekCount"]);
        _test.Clock.Advance(TimeSpan.FromHours(0.01));
        Assert.Equal(((long)times["WeekCount"]! + 1, At(3, 11)), (Published("Time")["WeekCount"], Published("Time")["Day"]));
    }

    /// <summary>Even if the computer slept meanwhile, or its clock was set back a little between two starts.</summary>
    [Theory]
    [InlineData(5 * 3600 + 25, false)]
    [InlineData(-25, true)]
    public void A_new_day_begins_on_the_second(int jump, bool restarts)
    {
        void Jump() => _test.Clock.SetUtcNow(_test.Clock.GetUtcNow().AddSeconds(jump));
        if (restarts)
            _test.Restart(Jump);
        else
            Jump();
        _test.Clock.Advance(TimeSpan.FromMinutes(2));
        var day = (long)Published("Time")["Day"]!;
        _test.Clock.Advance(TimeSpan.FromMilliseconds(day + DayLength - ServerNow()) - TimeSpan.FromMinutes(2));
        while (ServerNow() < day + DayLength)
            _test.Clock.Advance(TimeSpan.FromSeconds(5));
        Assert.Equal(day + DayLength, Published("Time")["Day"]);
    }

    [Fact]
    public void After_a_sleep_the_new_day_comes_with_its_time()
    {
        var day = (long)Published("Time")["Day"]!;
        _test.Clock.SetUtcNow(_test.Clock.GetUtcNow().AddDays(1));
        Assert.Equal(_test.Now, _test.Wait(_test.Backend.Tree(TreeStore.Clock).Get((DataPath)"time" / "minute")));
        Assert.Equal(day + DayLength, Published("Time")["Day"]);
    }

    [Fact]
    public void The_clock_never_goes_back()
    {
        var minute = (DataPath)"time" / "minute";
        object? Minute() => _test.Wait(_test.Backend.Tree(TreeStore.Clock).Get(minute));
        _test.Clock.Advance(TimeSpan.FromMinutes(2));
        var last = Minute();
        Assert.Equal(_test.Now, last);
        _test.Restart(() => _test.Clock.SetUtcNow(_test.Clock.GetUtcNow().AddDays(-3)));
        Assert.Equal(last, Minute());
        _test.Clock.Advance(TimeSpan.FromMinutes(1));
        Assert.Equal((long)last! + 60_000, Minute());
    }

    /// <summary>Even if it was ahead from the first start on.</summary>
    [Theory]
    [InlineData(365)]
    [InlineData(0)]
    public void A_clock_that_was_ahead_once_doesnt_stop_time(int daysAfterFirstStart)
    {
        _test.Restart(() => _test.Clock.Advance(TimeSpan.FromDays(daysAfterFirstStart)));
        // Small corrections in between.
        foreach (var correction in new[] { -300, 1 })
        {
            _test.Clock.SetUtcNow(_test.Clock.GetUtcNow().AddSeconds(correction));
            _test.Clock.Advance(TimeSpan.FromMinutes(1));
        }
        var ahead = (long)Published("Time")["Day"]!;
        _test.Restart(() => _test.Clock.SetUtcNow(_test.Clock.GetUtcNow().AddDays(-365)));
        Assert.Equal(ahead, Published("Time")["Day"]);

        _test.Clock.Advance(TimeSpan.FromDays(1));
        Assert.Equal(ahead + DayLength, Published("Time")["Day"]);
        _test.Restart(() => _test.Clock.Advance(TimeSpan.FromDays(1)));
        Assert.Equal(ahead + 2 * DayLength, Published("Time")["Day"]);
    }

    [Fact]
    public void Moving_the_clock_back_and_forth_gains_at_most_one_day()
    {
        var first = (long)Published("Time")["Day"]!;
        for (var turn = 0; turn < 5; turn++)
        {
            Skip(1);
            Skip(-1);
        }
        Assert.Equal(first + DayLength, Published("Time")["Day"]);
    }

    /// <summary>Even if each jump is a little shorter than the last.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(1, -0.01)]
    [InlineData(30, -0.4)]
    [InlineData(-3000, 0)]
    public void Moving_the_clock_between_starts_gains_each_day_only_once(double days, double lessEachTime)
    {
        var clock = _test.Clock;
        var first = _test.Now;
        for (var turn = 0; turn < 8; turn++)
        {
            var jump = TimeSpan.FromDays(days + turn * lessEachTime);
            _test.Restart(() => clock.SetUtcNow(clock.GetUtcNow() + jump));
            clock.Advance(TimeSpan.FromMinutes(5));
            _test.Restart(() => clock.SetUtcNow(clock.GetUtcNow() - jump));
            clock.Advance(TimeSpan.FromMinutes(5));
        }
        Assert.InRange(ServerNow() - first, 80 * 60_000, (long)(Math.Max(0, days) * DayLength) + 81 * 60_000);
        // Time still runs normally.
        var now = ServerNow();
        for (var day = 0; day < 4; day++)
            _test.Restart(() => clock.SetUtcNow(clock.GetUtcNow().AddDays(10)));
        Assert.InRange(ServerNow() - now, 9 * DayLength, 40 * DayLength);
    }

    [Fact]
    public void A_week_ends_with_ranks_for_all_who_played()
    {
        var week = (long)Published("Time")["WeekCount"]!;
        foreach (var (board, tree) in new[] { ("PvP", TreeStore.Arena), ("RuneDungeon", TreeStore.Ranking) })
        {
            foreach (var (character, score) in new[] { ("P1", 1820.5), ("P2", 1830.5), ("P3", 1820.7) })
                Write(tree, (DataPath)board / "s000001" / character, new Dictionary<string, object?> { ["score"] = score });
        }
        // After a long absence the board is settled once, for the last week.
        _test.Restart(() => _test.Clock.Advance(TimeSpan.FromDays(15)));

        foreach (var (board, tree) in new[] { ("PvP", TreeStore.Arena), ("RuneDungeon", TreeStore.Ranking) })
        {
            var results = (Map)Read(tree, (DataPath)$"{board}Week" / "Rank" / "s000001")!;
            Assert.Equal(["P2", "P3", "P1"],
                results.OrderBy(entry => ((Map)entry.Value!)["rank"]).Select(entry => entry.Key).Where(key => key.StartsWith('P')));
            Assert.Equal(week + 2, ((Map)results["P1"]!)["weekCount"]);
        }
        Assert.Equal(week + 3, Published("Time")["WeekCount"]);
        // Rivals keep playing while he is away.
        var rivals = (Map)Read(TreeStore.Ranking, (DataPath)"RuneDungeonWeek" / "Rank" / "s000001")!;
        Assert.Equal(new BigNumber(1e9).ToLongScore(), rivals.Values.Max(static entry => Convert.ToInt64(((Map)entry!)["score"])));
        Assert.All(rivals.Where(static entry => entry.Key.StartsWith('R')), static entry =>
            Assert.True(Knights.StepsOf(Convert.ToInt64(((Map)entry.Value!)["numberId"]), ProgressBoards.ChapterCount)
                >= Dungeon.Of(BattleContents.Rune).UnlockChapter));
        // The arena's board is kept, with everybody a tier lower.
        Assert.Equal(1400L, Read(TreeStore.Arena, (DataPath)"PvP" / "s000001" / "P2" / "score"));
        Assert.Null(Read(TreeStore.Ranking, (DataPath)"RuneDungeon" / "s000001" / "P2"));
    }

    /// <summary>Otherwise he would soon outgrow them all. Within a week, nothing he does speeds them up.</summary>
    [Fact]
    public void Rivals_in_the_rune_dungeon_follow_a_players_last_week()
    {
        var board = (DataPath)"RuneDungeon" / "s000001";
        foreach (var (own, leader) in new[] { (12e9, 1e9), (30e9, 16e9), (0, 40e9), (3e8, 1e9), (0, 1e9) })
        {
            if (own > 0)
                Write(TreeStore.Ranking, board / "P1", new Dictionary<string, object?> { ["score"] = new BigNumber(own).ToLongScore() + 0.8 });
            // The week ends, then the game restarts in the next one.
            Skip(1);
            var results = (Map)Read(TreeStore.Ranking, (DataPath)"RuneDungeonWeek" / "Rank" / "s000001")!;
            Assert.Equal(new BigNumber(leader).ToLongScore(),
                results.Where(static entry => entry.Key != "P1").Max(static entry => Convert.ToInt64(((Map)entry.Value!)["score"])));
            _test.Restart(() => _test.Clock.Advance(TimeSpan.FromDays(6)));
        }
    }

    /// <summary>A player can't respond to a rival who overtakes him as the board closes.</summary>
    [Theory]
    [InlineData(TreeStore.RotationEvents, "RushSummonEquip", 5.5)]
    [InlineData(TreeStore.Ranking, "RuneDungeon", 0.5)]
    [InlineData(TreeStore.Arena, "PvP", 0.5)]
    public void The_ranks_of_the_last_hour_are_final(TreeStore tree, string board, double daysLeft)
    {
        _test.Clock.Advance(TimeSpan.FromDays(daysLeft) - TimeSpan.FromMinutes(59));
        var shown = Scores((DataPath)board);
        _test.Clock.Advance(TimeSpan.FromHours(1));
        Assert.Equal(shown, Scores((DataPath)$"{board}Week" / "Rank"));

        IEnumerable<(string, long)> Scores(DataPath path) => ((Map)Read(tree, path / "s000001")!)
            .Select(static entry => (entry.Key, Convert.ToInt64(((Map)entry.Value!)["score"]))).Order().ToList();
    }

    [Fact]
    public void A_player_who_drops_at_a_weeks_end_stays_among_his_neighbors()
    {
        Write(TreeStore.Arena, (DataPath)"PvP" / "s000001" / "P1", new Dictionary<string, object?> { ["score"] = 1810.5 });
        _test.Clock.Advance(TimeSpan.FromHours(12));

        var (results, board) = ((Map)Read(TreeStore.Arena, (DataPath)"PvPWeek" / "Rank" / "s000001")!,
            (Map)Read(TreeStore.Arena, (DataPath)"PvP" / "s000001")!);
        long ScoreOf(Map entries, string key) => Convert.ToInt64(((Map)entries[key]!)["score"]);
        var neighbors = board.Keys.OrderBy(key => Math.Abs(ScoreOf(board, key) - ScoreOf(board, "P1"))).Take(6);
        Assert.All(neighbors, key => Assert.Equal(PvpTier.Gold, PvpTierTable.GetTier(ScoreOf(results, key))));
    }

    [Fact]
    public void Seasons_follow_one_another_in_single_steps()
    {
        var board = (DataPath)"RushEnergy" / "s000001";
        var results = (DataPath)"RushEnergyWeek" / "Rank";
        // Season 4 of the calendar, however old the database: a player may bring season 3 from another one.
        Assert.Equal(4L, Event("RushEnergy")["ver"]);
        Write(TreeStore.RotationEvents, board / "P1", new Dictionary<string, object?> { ["score"] = 9.5 });

        _test.Restart(() => _test.Clock.Advance(TimeSpan.FromDays(70)));
        Assert.Equal(5L, Event("RushEnergy")["ver"]);
        // Behind all rivals.
        Assert.Equal(31L, Read(TreeStore.RotationEvents, results / "s000001" / "P1" / "rank"));
        Assert.Null(Read(TreeStore.RotationEvents, board / "P1"));

        Skip(21);
        Assert.Equal(6L, Event("RushEnergy")["ver"]);
        Assert.Null(Read(TreeStore.RotationEvents, results / "s000001" / "P1"));
    }

    /// <summary>As the boards always showed it.</summary>
    [Theory]
    [InlineData(6399.8, 2)]
    [InlineData(6400.8, 2)]
    [InlineData(6401.8, 1)]
    public void On_equal_points_a_player_ranks_behind_a_rival(double score, long rank)
    {
        Write(TreeStore.RotationEvents, (DataPath)"RushEnergy" / "s000001" / "P1", new Dictionary<string, object?> { ["score"] = score });
        _test.Restart(() => _test.Clock.Advance(TimeSpan.FromDays(70)));
        Assert.Equal(rank, Read(TreeStore.RotationEvents, (DataPath)"RushEnergyWeek" / "Rank" / "s000001" / "P1" / "rank"));
    }

    [Fact]
    public void A_festival_keeps_its_number_if_the_database_is_lost()
    {
        _test.Restart(() => _test.Clock.Advance(TimeSpan.FromDays(70)));
        var number = Event("Chuseok2026")["ver"];
        _test.Restart(() => Directory.EnumerateFiles(_test.Folder, "*.db*").ToList().ForEach(File.Delete));
        Assert.Equal(number, Event("Chuseok2026")["ver"]);
    }

    [Fact]
    public void There_is_always_an_event_and_its_end_is_published()
    {
        var (published, states) = (0, new HashSet<string>());
        using var listener = _test.Documents.Listen((DataPath)"Server" / "EventAll", _ => published++);
        for (var day = 0; day < 28; day++)
        {
            var running = Published("EventAll").Values.Cast<Map>().Where(IsRunning).Select(static entry => $"{entry["name"]} {entry["ver"]}").ToList();
            Assert.Single(running, static name => name.StartsWith("Rush"));
            Assert.True(IsRunning(Event("Chuseok2026_shop")), "The festival's currency can still be spent.");
            states.Add(string.Join(", ", running));
            Skip(1);
        }
        Assert.Equal(states.Count, published);
    }

    /// <summary>Skips days at once, as when the machine sleeps; the next clock minute notices.</summary>
    private void Skip(int days)
    {
        _test.Clock.SetUtcNow(_test.Clock.GetUtcNow().AddDays(days).AddMinutes(-1));
        _test.Clock.Advance(TimeSpan.FromMinutes(1));
    }

    private long ServerNow() => _test.Call("live_user-get", new() { ["uid"] = "", ["userKey"] = "" }).Time;

    private bool IsRunning(Map entry) => _test.Now > (long)entry["start"]! - 1 && _test.Now < (long)entry["end"]!;

    private Map Event(string name) => (Map)Published("EventAll")[name]!;

    private Map Published(string document) => _test.Wait(_test.Documents.Get((DataPath)"Server" / document))!.Fields;

    private object? Read(TreeStore tree, DataPath node) => _test.Wait(_test.Backend.OperatorTree(tree).Get(node));

    private void Write(TreeStore tree, DataPath node, object value) => _test.Wait(_test.Backend.OperatorTree(tree).Set(node, value));
}
