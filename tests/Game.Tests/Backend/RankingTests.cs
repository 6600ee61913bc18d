namespace Quorvane.Tests.Backend;

public class RankingTests
{
    [Fact]
    public void The_earlier_of_equal_scores_ranks_higher()
    {
        using var game = new RankedGame();
        // Above the knights that stand on the board from the start.
        var first = game.AddPlayer(9637);
        var second = game.AddPlayer(9637);
        var best = game.AddPlayer(9638);
        game.AddPlayer(0);

        var board = game.Wait(game.Tree.GetRankList(RankType.Stage, 100));

        Assert.Equal([(best, 9638), (first, 9637), (second, 9637)], board.Take(3).Select(entry => (entry.numberId, entry.score)));
        Assert.Equal(first, game.Wait(game.Tree.GetRankList(RankType.Stage, 2))[^1].numberId);
    }

    [Fact]
    public void A_new_portrait_shows_where_the_character_has_an_entry()
    {
        using var game = new RankedGame();
        game.AddPlayer(5);
        game.Wait(game.Tree.SetRankPortrait(7));

        Assert.Equal(7, game.Wait(game.Tree.GetRank(RankType.Stage))!.portrait);
        Assert.Null(game.Wait(game.Tree.GetRank(RankType.Mine)));
        Assert.Equal(0, game.Wait(game.Tree.GetWeekRank(RankType.RuneDungeon)).rank);
    }

    [Fact]
    public void Arena_opponents_are_the_nearest_ones()
    {
        using var game = new RankedGame();
        // Above the knights that stand on the board from the start.
        foreach (var rating in new[] { 5180, 5200, 5210, 5300, 5400 })
            game.AddArenaPlayer(rating);
        game.AddArenaPlayer(5250);
        var arena = game.Network.PvpDataManager;

        Assert.Equal([5200, 5210, 5300, 5400], game.Scores(arena.GetPvPListScore(5200, 5)));
        Assert.Equal([5200, 5210], game.Scores(arena.GetPvPListScore(5200, 2)));
        Assert.Equal([5180], game.Scores(arena.GetPvPListScore(5200, -1)));
        Assert.Equal([5400, 5300], game.Scores(arena.GetPvPRankList(2)));
    }

    [Fact]
    public void A_rating_starts_as_given_rises_by_one_match_at_a_time_and_falls_freely()
    {
        using var game = new RankedGame();
        var arena = game.Network.PvpDataManager;
        foreach (var (rating, shown) in new[] { (1640, 1640), (1684, 1660), (1684, 1680), (1684, 1684), (1674, 1674), (-3, 0) })
        {
            game.Wait(arena.SetRank(new RankData { country = rating > 1640 ? "US" : "KR", score = rating }));
            game.AdvanceTime(TimeSpan.FromMinutes(3));
            var entry = game.Wait(arena.GetRank())!;
            Assert.Equal((shown, "KR"), (entry.score, entry.country));
        }
        game.Wait(Assert.ThrowsAsync<BackendException>(() => game.Backend.Tree(TreeStore.Arena).Set(
            (DataPath)"PvP" / "s000001" / game.Network.GetUserNumberIdString(), new Dictionary<string, object?> { ["score"] = 21.5 })));

        // Weeks cost him several tiers on the board, but only one in his save.
        game.Wait(game.Backend.OperatorTree(TreeStore.Arena).Set((DataPath)"PvP" / "s000001" / game.Network.GetUserNumberIdString() / "score", 1000L));
        game.Wait(arena.SetRank(new RankData { score = 1420 }));
        Assert.Equal(1420, game.Wait(arena.GetRank())!.score);
    }

    [Theory]
    [InlineData(100, 20, -5)]
    [InlineData(99, 15, -8)]
    [InlineData(20, 10, -10)]
    [InlineData(-19, 8, -10)]
    [InlineData(-20, 6, -10)]
    public void A_stronger_opponent_is_worth_more(int ahead, int win, int loss) =>
        Assert.Equal((win, loss), PvpMatchPointTable.GetPoints(1_000, 1_000 + ahead));

    [Theory]
    [InlineData(true, true)]
    [InlineData(0L, false)]
    [InlineData(3L, true)]
    [InlineData(" TRUE ", true)]
    [InlineData("maybe", null)]
    [InlineData(2.5, null)]
    public void Reads_the_lock_of_the_arena(object stored, bool? isLocked) => Assert.Equal(isLocked, PvpDataManager.ParseLockValue(stored));

    [Theory]
    [InlineData(700, 4)]
    [InlineData(350, 1501)]
    [InlineData(-50, 3000)]
    public void Estimates_a_rank_below_the_known_top(long score, int expected) =>
        Assert.Equal(expected, RankingEstimator.EstimateBeyondList(3, score, lastScore: 700));

    [Fact]
    public void Shows_the_five_latest_clears_of_a_level()
    {
        using var game = new RankedGame();
        var logs = game.Backend.OperatorTree(TreeStore.Logs);
        for (var i = 1; i <= 20; i++)
        {
            object record = i > 12 ? new Dictionary<string, object?> { ["time"] = i, ["skills"] = "broken" } : RankedGame.Clear(i);
            game.Wait(logs.Set((DataPath)"clearlog" / "MainStage" / "Lv007" / $"P{i}", record));
        }

        var clears = game.Wait(game.Tree.GetStageClearLog(BattleContents.MainStage, 6));

        Assert.Equal([12L, 11, 10, 9, 8], clears.Select(clear => clear.StatData.time));
        Assert.Equal((12, "5K"), (clears[0].Chapter, clears[0].Stat[StatType.Attack]));
        Assert.Same(clears, game.Wait(game.Tree.GetStageClearLog(BattleContents.MainStage, 6)));
        Assert.Empty(game.Wait(game.Tree.GetStageClearLog(BattleContents.MainStage, 600)));
    }

    /// <summary>A game that fills its boards.</summary>
    private sealed class RankedGame : OnlineGame
    {
        public static Dictionary<string, object?> Clear(int time) => new()
        {
            ["time"] = time,
            ["chapter"] = 12034,
            ["skills"] = new List<object?> { "sword" },
            ["stat"] = new Dictionary<string, object?> { ["attack"] = "5K", ["speed"] = "1" },
        };

        public long AddPlayer(long score)
        {
            var character = NewPlayer();
            Wait(Tree.SetRank(RankType.Stage, new RankData { numberId = character.numberId, score = score }));
            AdvanceTime(TimeSpan.FromHours(1));
            return character.numberId;
        }

        public void AddArenaPlayer(int rating)
        {
            var character = NewPlayer();
            Wait(Network.PvpDataManager.SetRank(new RankData { score = PvpTierTable.InitialRating }));
            SetRating(character.numberId, rating);
        }

        public void SetRating(long character, int rating) =>
            Wait(Backend.OperatorTree(TreeStore.Arena).Set((DataPath)"PvP" / "s000001" / $"P{character}" / "score", rating + 0.8));

        public IEnumerable<long> Scores(Task<List<RankData>> list) => Wait(list).Select(entry => entry.score);
    }
}
