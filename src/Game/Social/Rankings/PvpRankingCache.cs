namespace Quorvane.Social;

/// <summary>The top of any board, not only the arena's, fetched again when it has grown old.</summary>
public sealed class PvpRankingCache(Func<int, Task<List<RankData>>> fetchRankings)
{
    public const int RankingCount = 100;
    public const long CacheDuration = 900_000;

    private List<RankData> _rankings = [];
    private Task<bool>? _loading;
    private long _updated;

    /// <summary>The highest rating first.</summary>
    public IReadOnlyList<RankData> Rankings => _rankings;

    /// <summary>Changes with the list.</summary>
    public int Version { get; private set; }

    public bool IsFresh => _rankings.Count > 0 && TimeUtils.GetCurrentTime() - _updated < CacheDuration;

    /// <summary>Brings the list up to date; false when that failed, and then the old one stays.</summary>
    public async Task<bool> Ensure(bool forceRefresh)
    {
        if (_loading is null && !forceRefresh && IsFresh)
            return true;
        var loading = _loading ??= Load(Version);
        try
        {
            return await loading;
        }
        finally
        {
            if (_loading == loading)
                _loading = null;
        }
    }

    /// <summary>Forgets the list; what is being fetched comes too late for it.</summary>
    public void Clear()
    {
        (_rankings, _loading, _updated) = ([], null, 0);
        Version++;
    }

    private async Task<bool> Load(int version)
    {
        var found = await fetchRankings(RankingCount);
        if (version != Version || found.Count == 0)
            return false;
        Keep(found);
        return true;
    }

    internal void Keep(List<RankData> rankings)
    {
        (_rankings, _updated) = (rankings, TimeUtils.GetCurrentTime());
        Version++;
    }
}
