namespace Quorvane.Tests.Social;

/// <summary>Boards on which thirty knights stand above and below the player.</summary>
internal static class SampleBoards
{
    public static Leaderboard Create(RankType type, Func<int, long> scoreAtPlace, long own)
    {
        var top = new PvpRankingCache(static _ => Task.FromResult<List<RankData>>([]));
        top.SetRankings([.. Enumerable.Range(1, 30)
            .Select(rank => new RankData { numberId = -rank, name = Knights.NameOf(-rank), score = scoreAtPlace(rank) })]);
        var board = new Leaderboard(type, top, () => RankEntry.Create(own));
        board.Load();
        return board;
    }
}
