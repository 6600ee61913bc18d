namespace Quorvane.Social;

/// <summary>A board with the player at his current rank, even before the backend knows his score.</summary>
public sealed class Leaderboard(RankType type, PvpRankingCache cache, Func<RankData> getOwn)
{
    private PvpRankingProjection.Result _result = new([], 0);

    /// <param name="network">Null if nobody is signed in; then only the player is listed.</param>
    /// <param name="type">What the board ranks.</param>
    /// <param name="score">The player's current score.</param>
    public Leaderboard(NetworkManager? network, RankType type, Func<long> score)
        : this(type, new PvpRankingCache(count => network?.DbManager?.GetRankList(type, count) ?? Task.FromResult<List<RankData>>([])),
            () => RankEntry.Create(score()))
    {
    }

    public RankType Type => type;

    public IReadOnlyList<RankData> Entries => _result.Rankings;

    /// <summary>The entries below the podium; all of them if there are too few for one.</summary>
    public IReadOnlyList<RankData> BelowPodium { get; private set; } = [];

    public RankData Own { get; private set; } = new();

    public bool IsLoading { get; private set; }

    /// <summary>Whether the backend has answered, so that an empty board really has no entries.</summary>
    public bool IsLoaded { get; private set; }

    /// <summary>Shows the cached board, and the fetched one once it arrives.</summary>
    public async void Load()
    {
        (IsLoading, IsLoaded) = (true, false);
        Merge();
        try
        {
            await cache.Ensure(false);
            // Everybody has an arena rating, so an empty arena board hasn't loaded.
            IsLoaded = type is not RankType.PvP || cache.Rankings.Count > 0;
        }
        catch (BackendException exception)
        {
            Log.Error($"[Ranking] The {type} board can't be read: {exception.Message}");
        }
        finally
        {
            IsLoading = false;
            Merge();
        }
    }

    private void Merge()
    {
        Own = getOwn();
        var isAlone = IsLoaded && cache.Rankings.Count == 0 && Own.score > 0;
        _result = isAlone ? new([Own], 1) : PvpRankingProjection.Build(cache.Rankings, Own, PvpRankingCache.RankingCount);
        for (var index = 0; index < Entries.Count; index++)
            Entries[index].rank = index + 1;
        Own.rank = _result.MyRank;
        BelowPodium = Entries.Count < RankingWidgets.PodiumPlaces ? Entries : [.. Entries.Skip(RankingWidgets.PodiumPlaces)];
    }
}
