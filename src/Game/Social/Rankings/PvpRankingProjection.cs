namespace Quorvane.Social;

/// <summary>Any board as the player sees it, with his current score ranked in.</summary>
public static class PvpRankingProjection
{
    /// <param name="MyRank">From 1; an estimate if the player is below the list, 0 if he has no score or there is no list.</param>
    public sealed record Result(IReadOnlyList<RankData> Rankings, int MyRank);

    public static Result Build(IReadOnlyList<RankData> source, RankData own, int maxRankingCount)
    {
        var ranking = source.Where(entry => entry.score > 0).ToList();
        var knownCount = ranking.Count;
        if (knownCount == 0 || own.score <= 0)
            return new(ranking, 1 + ranking.FindIndex(entry => entry.numberId == own.numberId));
        ranking.RemoveAll(entry => entry.numberId == own.numberId);
        // On a tie, the others were there first.
        var index = ranking.FindIndex(entry => entry.score < own.score);
        if (index < 0)
            index = ranking.Count;
        if (index > 0 && index == ranking.Count && knownCount >= maxRankingCount && own.score < ranking[^1].score)
            return new(ranking, RankingEstimator.EstimateBeyondList(index, own.score, ranking[^1].score));
        ranking.Insert(index, own);
        return new([.. ranking.Take(maxRankingCount)], index + 1);
    }
}
