namespace Quorvane.Social;

/// <summary>Caches the top of any board, not only the arena's, and refetches it when stale.</summary>
public sealed class PvpRankingCache(Func<int, Task<List<RankData>>> fetchRankings)
{
    public const int RankingCount = 100;
    public const long CacheDuration = 900_000;

    private List<RankData> _rankings = [];
    private Task<bool>? _loadTask;
    private long _updatedAt;

    /// <summary>The highest rating first.</summary>
    public IReadOnlyList<RankData> Rankings => _rankings;

    /// <summary>Changes with the list.</summary>
    public int Version { get; private set; }

    public bool IsFresh => _rankings.Count > 0 && TimeUtils.GetCurrentTime() - _updatedAt < CacheDuration;

    /// <summary>Refreshes a stale list; false on failure, which keeps the old one.</summary>
    public async Task<bool> Ensure(bool forceRefresh)
    {
        if (_loadTask is null && !forceRefresh && IsFresh)
            return true;
        var loadTask = _loadTask ??= Load(Version);
        try
        {
            return await loadTask;
        }
        finally
        {
            if (_loadTask == loadTask)
                _loadTask = null;
        }
    }

    /// <summary>Clears the list, and discards any fetch in progress.</summary>
    public void Clear()
    {
        (_rankings, _loadTask, _updatedAt) = ([], null, 0);
        Version++;
    }

    private async Task<bool> Load(int version)
    {
        var rankings = await fetchRankings(RankingCount);
        if (version != Version || rankings.Count == 0)
            return false;
        SetRankings(rankings);
        return true;
    }

    internal void SetRankings(List<RankData> rankings)
    {
        (_rankings, _updatedAt) = (rankings, TimeUtils.GetCurrentTime());
        Version++;
    }
}
