namespace Quorvane.Contents;

/// <summary>The arena's board with the player in his present place.</summary>
internal sealed class PvpLeaderboard(PvpManager arena)
{
    private PvpRankingProjection.Result _result = new([], 0);

    public IReadOnlyList<RankData> Entries => _result.Rankings;

    public RankData Own { get; private set; } = new();

    public bool IsLoading { get; private set; }

    /// <summary>Shows what is known, and the board's news as soon as they are there.</summary>
    public async void Load()
    {
        Merge();
        if (IsLoading)
            return;
        IsLoading = true;
        try
        {
            await arena.RankingCache.Ensure(false);
        }
        catch (BackendException exception)
        {
            BLog.LogWarning("[PvP] The ranking can't be read: " + exception.Message);
        }
        finally
        {
            IsLoading = false;
            Merge();
        }
    }

    private void Merge()
    {
        Own = arena.GetMyRank();
        _result = PvpRankingProjection.Build(arena.RankingCache.Rankings, Own, PvpRankingCache.RankingCount);
        for (var place = 0; place < Entries.Count; place++)
            Entries[place].rank = place + 1;
        Own.rank = _result.MyRank;
    }
}
