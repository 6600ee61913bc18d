namespace Quorvane.Social;

/// <summary>A board with the player in the place that he has earned by now, even before the backend has heard of it.</summary>
public sealed class Leaderboard(RankType type, PvpRankingCache top, Func<RankData> own)
{
    private PvpRankingProjection.Result _result = new([], 0);

    /// <param name="network">None where nobody is signed in; then the player stands alone.</param>
    /// <param name="type">What the board is about.</param>
    /// <param name="score">What the player has by now.</param>
    public Leaderboard(NetworkManager? network, RankType type, Func<long> score)
        : this(type, new PvpRankingCache(count => network?.DbManager?.GetRankList(type, count) ?? Task.FromResult<List<RankData>>([])), () => RankEntry.Create(score()))
    {
    }

    public RankType Type => type;

    public IReadOnlyList<RankData> Entries => _result.Rankings;

    /// <summary>The best three, if there are so many, stand above the list in person.</summary>
    public IReadOnlyList<RankData> BelowPodium { get; private set; } = [];

    public RankData Own { get; private set; } = new();

    public bool IsLoading { get; private set; }

    /// <summary>Whether the backend has told it, so that an empty board is one on which nobody stands.</summary>
    public bool IsRead { get; private set; }

    /// <summary>Shows what is known, and the board's news as soon as they are there.</summary>
    public async void Load()
    {
        (IsLoading, IsRead) = (true, false);
        Merge();
        try
        {
            await top.Ensure(false);
            // Everybody has a rating in the arena: there a board is never empty, only unread.
            IsRead = type is not RankType.PvP || top.Rankings.Count > 0;
        }
        catch (BackendException exception)
        {
            Log.Error("[Ranking] The board can't be read: " + exception.Message);
        }
        finally
        {
            IsLoading = false;
            Merge();
        }
    }

    private void Merge()
    {
        Own = own();
        var isAlone = IsRead && top.Rankings.Count == 0 && Own.score > 0;
        _result = isAlone ? new([Own], 1) : PvpRankingProjection.Build(top.Rankings, Own, PvpRankingCache.RankingCount);
        for (var place = 0; place < Entries.Count; place++)
            Entries[place].rank = place + 1;
        Own.rank = _result.MyRank;
        BelowPodium = Entries.Count < RankingWidgets.PodiumPlaces ? Entries : [.. Entries.Skip(RankingWidgets.PodiumPlaces)];
    }
}
