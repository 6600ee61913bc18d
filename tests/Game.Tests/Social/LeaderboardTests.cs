using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Social;

public sealed class LeaderboardTests : IDisposable
{
    private readonly Session _session = new(new World());

    public void Dispose() => _session.Dispose();

    [Theory]
    [InlineData(1500, 3, 100)]
    [InlineData(1600, 3, 100)]
    [InlineData(1990, 1, 100)]
    [InlineData(900, 680, 100)]
    public void The_board_ranks_the_current_rating(long rating, int rank, int count)
    {
        var top = Enumerable.Range(1, 100).Select(rank => new RankData { numberId = rank, score = rank < 3 ? 1600 : 1125 }).ToList();
        if (rank <= 100)
            top[50].numberId = 1000;
        var board = new Leaderboard(RankType.PvP, new PvpRankingCache(_ => Task.FromResult(top)), () => new RankData { numberId = 1000, score = rating });
        board.Load();
        Assert.Equal((rank, count), (board.Own.rank, board.Entries.Count));
    }

    [Theory]
    [InlineData(RankType.RuneDungeon, 5, 1)]
    [InlineData(RankType.RuneDungeon, 0, 0)]
    [InlineData(RankType.PvP, 1000, 0)]
    public void The_first_player_of_a_new_week_leads_its_board(RankType type, long score, int rank)
    {
        var board = new Leaderboard(network: null, type, () => score);
        board.Load();
        Assert.Equal((rank, rank), (board.Own.rank, board.Entries.Count));
    }

    [Fact]
    public async Task A_fetch_that_began_before_the_new_week_is_discarded()
    {
        var answer = new TaskCompletionSource<List<RankData>>();
        var board = new PvpRankingCache(_ => answer.Task);
        var loading = board.Ensure(forceRefresh: false);
        board.Clear();
        answer.SetResult([new RankData { numberId = 1, score = 1600 }]);
        Assert.False(await loading);
        Assert.Empty(board.Rankings);
    }

    [Fact]
    public void The_players_own_row_stays_at_the_edge_while_he_is_out_of_view()
    {
        using var stage = new GameStage();
        stage.Screens.Pop<PopupEventRanking>(static popup =>
            popup.SetBoard(SampleBoards.Create(RankType.Harvest2048, static rank => 9000 - 200 * rank, 4820)));
        stage.Step(0.1f);
        Assert.False(stage.Tree.Shows("myRanking"));
        stage.Tree.Find<Scroll>("ranking").Progress = 0;
        stage.Step(0.1f);
        Assert.True(stage.Tree.Shows("myRanking"));
    }

    [Theory]
    [InlineData(5)]
    [InlineData(20)]
    [InlineData(23)]
    [InlineData(31)]
    public void The_last_row_can_be_scrolled_clear_of_the_players_own(int ownPlace)
    {
        using var stage = new GameStage();
        stage.Screens.Pop<PopupEventRanking>(popup =>
            popup.SetBoard(SampleBoards.Create(RankType.Harvest2048, static rank => 9000 - 200 * rank, 9100 - 200 * ownPlace)));
        stage.Step(0.1f);
        var list = stage.Tree.Find<Scroll>("ranking");
        list.Progress = 1;
        stage.Step(0.1f);
        var last = list.All().OfType<RecycledGrid>().Single().CellOf(31 - RankingWidgets.PodiumPlaces - 1)!.RectOnCanvas();
        Assert.True(last.Bottom <= (stage.Tree.Shows("myRanking") ? stage.Tree.Find<Node>("myRanking").RectOnCanvas().Top : list.RectOnCanvas().Bottom));
    }

    [Theory]
    [InlineData(2, 2)]
    [InlineData(3, 0)]
    [InlineData(5, 2)]
    public void The_top_three_stand_on_a_podium_above_the_list(int players, int listed)
    {
        List<RankData> top = [.. Enumerable.Range(1, players).Select(static rank => new RankData { numberId = rank, score = 100 - rank })];
        var board = new Leaderboard(RankType.RuneDungeon, new PvpRankingCache(_ => Task.FromResult(top)), static () => RankEntry.Create(0));
        board.Load();
        Assert.Equal((players, listed), (board.Entries.Count, board.BelowPodium.Count));
    }

    [Fact]
    public void Nobody_leads_a_board_that_cant_be_read()
    {
        var board = new Leaderboard(RankType.RuneDungeon,
            new PvpRankingCache(static _ => throw new BackendException(BackendFailure.Unavailable, "Down")), static () => RankEntry.Create(5));
        board.Load();
        Assert.Empty(board.Entries);
    }
}
