namespace Quorvane.Social;

/// <summary>A board with the player in the place that he has earned by now, even before the backend has heard of it.</summary>
public sealed class Leaderboard(RankType type, PvpRankingCache top, Func<RankData> own)
{
    private PvpRankingProjection.Result _result = new([], 0);

    public Leaderboard(RankType type, Func<long> score) : this(type, new PvpRankingCache(count => Fetch(type, count)), () => RankEntry.Create(score()))
    {
    }

    public RankType Type => type;

    public IReadOnlyList<RankData> Entries => _result.Rankings;

    public RankData Own { get; private set; } = new();

    public bool IsLoading { get; private set; }

    /// <summary>Shows what is known, and the board's news as soon as they are there.</summary>
    public async void Load()
    {
        Merge();
        IsLoading = true;
        try
        {
            await top.Ensure(false);
        }
        catch (BackendException exception)
        {
            BLog.LogWarning("[Ranking] The board can't be read: " + exception.Message);
        }
        finally
        {
            IsLoading = false;
            Merge();
        }
    }

    private static Task<List<RankData>> Fetch(RankType type, int count) =>
        Main.Instance.Find<NetworkManager>()?.DbManager?.GetRankList(type, count) ?? Task.FromResult<List<RankData>>([]);

    private void Merge()
    {
        Own = own();
        _result = PvpRankingProjection.Build(top.Rankings, Own, PvpRankingCache.RankingCount);
        for (var place = 0; place < Entries.Count; place++)
            Entries[place].rank = place + 1;
        Own.rank = _result.MyRank;
    }
}
