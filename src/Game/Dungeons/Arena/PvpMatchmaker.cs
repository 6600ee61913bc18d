namespace Quorvane.Dungeons;

/// <summary>
/// Offers five opponents at a time. Newcomers and everybody's first matches of a week get generated knights; later ones get
/// those with similar ratings on the board, or its top for players who belong there.
/// </summary>
public sealed partial class PvpMatchmaker(
    PvpRankingCache ranking, Func<long, int, Task<List<RankData>>> getListByScore, Func<long> getMyNumberId, Func<int> getCompletedWeeklyMatchCount,
    Func<RankData, BigNumber> getPower)
{
    private const int GroupLowerCount = 2;
    private const int GroupHigherCount = 3;
    private const int GroupCount = GroupLowerCount + GroupHigherCount;
    private const int ScoreReloadThreshold = 50;
    private const float PowerReloadShare = 0.1f;
    private const int FirstAiMatchCount = 5;
    private const int PartialRankingRefreshMatchCount = 3;
    private const int RecentOpponentLimit = 3;

    private readonly List<long> _recentOpponents = [];
    private Pool? _pool;
    private Task<bool>? _loading;
    private int _groupIndex;
    private int _matchesSinceLoad;
    private bool _isTopOutdated;

    private enum Policy
    {
        Ai,
        Score,
        GrandMaster,
    }

    /// <summary>Opponents are ready.</summary>
    public bool IsLoaded => _pool is not null;

    /// <summary>Finds opponents for that rating unless the current ones still fit; false if there are none.</summary>
    public async Task<bool> EnsurePool(long myScore)
    {
        if (_pool is { } pool && pool.Policy == PolicyFor(myScore) && !IsOutdated(pool, myScore))
            return true;
        var loading = _loading ??= LoadPool(myScore, PolicyFor(myScore));
        bool isLoaded;
        try
        {
            isLoaded = await loading;
        }
        finally
        {
            if (_loading == loading)
                _loading = null;
        }
        // Meanwhile a match may have been counted, or another rating asked for.
        return !isLoaded || _pool?.Policy == PolicyFor(myScore) ? isLoaded : await EnsurePool(myScore);
    }

    public void NextGroup() => _groupIndex++;

    /// <summary>Up to five opponents, the highest rating first: two from below the player's and three from above, if possible.</summary>
    public IReadOnlyList<RankData> GetCurrentGroup()
    {
        var group = new List<RankData>(GroupCount);
        if (_pool is not { } pool)
            return group;
        Fill(group, pool.Lower, GroupLowerCount, GroupLowerCount);
        Fill(group, pool.Higher, GroupCount, GroupHigherCount);
        Fill(group, pool.Lower, GroupCount, GroupLowerCount);
        return [.. group.OrderByDescending(static opponent => opponent.score)];
    }

    public void NotifyMatchCompleted(long opponent)
    {
        _recentOpponents.Remove(opponent);
        _recentOpponents.Add(opponent);
        ForgetOldOpponents();
        if (_pool is { IsTop: true, IsPartial: true } && ++_matchesSinceLoad >= PartialRankingRefreshMatchCount)
            _isTopOutdated = true;
    }

    private Policy PolicyFor(long myScore) => PvpTierTable.GetTier(myScore) switch
    {
        PvpTier.Unrank => Policy.Ai,
        _ when getCompletedWeeklyMatchCount() < FirstAiMatchCount => Policy.Ai,
        PvpTier.GrandMaster => Policy.GrandMaster,
        _ => Policy.Score,
    };

    private bool IsOutdated(Pool pool, long myScore) => HasPowerChanged(pool) || pool.Policy != Policy.Ai
        && (_isTopOutdated || pool.RankingVersion != ranking.Version || !ranking.IsFresh || HasRatingChanged(pool, myScore));

    private static bool HasPowerChanged(Pool pool) => BigNumber.Abs(StatCalculator.BattlePower.Value - pool.Power) > pool.Power * PowerReloadShare;

    private static bool HasRatingChanged(Pool pool, long myScore) => !pool.IsTop && Math.Abs(myScore - pool.Score) >= ScoreReloadThreshold;

    /// <summary>Adds the current group's opponents from the pool; recent ones only if nobody else is left.</summary>
    private void Fill(List<RankData> group, List<RankData> pool, int size, int stride)
    {
        foreach (var takesRecent in new[] { false, true })
        {
            for (var next = 0; next < pool.Count && group.Count < size; next++)
            {
                var opponent = pool[(int)(((long)_groupIndex * stride + next) % pool.Count)];
                if ((takesRecent || !_recentOpponents.Contains(opponent.numberId)) && !group.Exists(member => member.numberId == opponent.numberId))
                    group.Add(opponent);
            }
        }
    }

    /// <summary>With the full top of the board, opponents may return sooner.</summary>
    private void ForgetOldOpponents()
    {
        if (_pool is { IsTop: true, IsPartial: false } && _recentOpponents.Count > RecentOpponentLimit)
            _recentOpponents.RemoveRange(0, _recentOpponents.Count - RecentOpponentLimit);
    }

    private sealed record Pool(Policy Policy, long Score, int RankingVersion, List<RankData> Lower, List<RankData> Higher)
    {
        /// <summary>The player's power when the pool was made.</summary>
        public BigNumber Power { get; } = StatCalculator.BattlePower.Value;

        /// <summary>Made from the top of the board.</summary>
        public bool IsTop { get; init; }

        /// <summary>The board isn't full yet.</summary>
        public bool IsPartial { get; init; }
    }
}
