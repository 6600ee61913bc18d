namespace Quorvane.Dungeons;

// Where the opponents come from.
public sealed partial class PvpMatchmaker
{
    private const int LowerFetchCount = 20;
    private const int HigherFetchCount = 25;
    private const int TopRanks = 50;
    private const int LowerKnightMaxOffset = 40;
    private const int HigherKnightNearOffset = 100;
    private const int HigherKnightMaxOffset = 200;
    private const float HigherKnightFarBandChance = 0.25f;
    private const int FirstKnightNumber = 1_000_000;
    private const int LastKnightNumber = 9_999_998;

    private static RandomSource Random => Session.Current.World.Random;

    private async Task<bool> LoadPool(long myScore, Policy policy)
    {
        if (policy == Policy.Ai)
            return UsePool(new Pool(policy, myScore, ranking.Version, [], []), LowerFetchCount, HigherFetchCount);
        var isRankingLoaded = await ranking.Ensure(_isTopOutdated);
        if (isRankingLoaded && policy == Policy.GrandMaster && ranking.Rankings.Take(TopRanks).Any(entry => entry.numberId == getMyNumberId()))
            return UseTopPool(myScore);
        if (!isRankingLoaded && _pool?.Policy == policy)
            return true;
        var lower = (await getListByScore(myScore, -LowerFetchCount)).FindAll(opponent => Suits(opponent, myScore));
        // Equal ratings may be in both.
        var higher = (await getListByScore(myScore, HigherFetchCount))
            .FindAll(opponent => Suits(opponent, myScore) && !lower.Exists(other => other.numberId == opponent.numberId));
        return UsePool(new Pool(policy, myScore, ranking.Version, lower, higher), LowerFetchCount - lower.Count, HigherFetchCount - higher.Count);
    }

    private bool UseTopPool(long myScore)
    {
        var byIsHigher = ranking.Rankings.DistinctBy(static entry => entry.numberId)
            .Where(entry => entry.numberId != getMyNumberId() && Suits(entry, myScore)).ToLookup(entry => entry.score > myScore);
        var pool = new Pool(Policy.GrandMaster, myScore, ranking.Version, [.. byIsHigher[false]], [.. byIsHigher[true]])
        {
            IsTop = true,
            IsPartial = ranking.Rankings.Count < PvpRankingCache.RankingCount,
        };
        var missingCount = Math.Max(0, LowerFetchCount + HigherFetchCount - pool.Lower.Count - pool.Higher.Count);
        var missingLower = Math.Clamp(LowerFetchCount - pool.Lower.Count, 0, missingCount);
        return UsePool(pool, missingLower, Math.Min(missingCount - missingLower, HigherFetchCount - pool.Higher.Count));
    }

    /// <summary>Fills the pool up with generated knights and makes it the current one.</summary>
    private bool UsePool(Pool pool, int missingLower, int missingHigher)
    {
        for (var i = 0; i < missingLower; i++)
            pool.Lower.Add(CreateKnight(pool, Math.Max(0, pool.Score - Random.Range(1, LowerKnightMaxOffset + 1))));
        for (var i = 0; i < missingHigher; i++)
            pool.Higher.Add(CreateKnight(pool, pool.Score + DrawHigherOffset()));
        if (_isTopOutdated || _pool is { Policy: not Policy.Ai } last && HasRatingChanged(last, pool.Score))
            _recentOpponents.Clear();
        _pool = pool with
        {
            Lower = Interleave([.. pool.Lower.OrderByDescending(static opponent => opponent.score)], GroupLowerCount),
            Higher = Interleave([.. pool.Higher.OrderBy(static opponent => opponent.score)], GroupHigherCount),
        };
        (_groupIndex, _matchesSinceLoad, _isTopOutdated) = (0, 0, false);
        ForgetOldOpponents();
        return true;
    }

    private static int DrawHigherOffset() => Random.NextFloat() < HigherKnightFarBandChance
        ? Random.Range(HigherKnightNearOffset + 1, HigherKnightMaxOffset + 1)
        : Random.Range(1, HigherKnightNearOffset + 1);

    /// <summary>His name is unique in the pool and on the boards.</summary>
    private RankData CreateKnight(Pool pool, long score)
    {
        RankData knight;
        do
        {
            var number = -Random.Range(FirstKnightNumber, LastKnightNumber + 1);
            knight = new RankData { numberId = number, name = Knights.NameOf(number), score = score };
        }
        while (Knights.Find(knight.name) is not null || pool.Lower.Concat(pool.Higher).Any(other => other.name == knight.name));
        knight.power = PowerScore.Of(OpponentPower.Fit(getPower(knight), score, pool.Score));
        return knight;
    }

    /// <summary>Knights on the boards have a fixed power, and only suit players they are a match for.</summary>
    private bool Suits(RankData opponent, long myScore)
    {
        if (!Knights.IsKnight(opponent.numberId))
            return true;
        var power = getPower(opponent);
        return OpponentPower.Fit(power, opponent.score, myScore) == power;
    }

    /// <summary>Interleaves the near, middle and far parts, so that each group has somebody of each.</summary>
    private static List<RankData> Interleave(List<RankData> pool, int parts)
    {
        var length = (pool.Count + parts - 1) / parts;
        return [.. from index in Enumerable.Range(0, length * parts)
            let sourceIndex = index % parts * length + index / parts
            where sourceIndex < pool.Count
            select pool[sourceIndex]];
    }
}
