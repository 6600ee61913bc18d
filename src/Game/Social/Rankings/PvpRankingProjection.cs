namespace Quorvane.Social;

/// <summary>Any board as the player sees it, with his current score ranked in.</summary>
public static class PvpRankingProjection
{
    /// <param name="MyRank">From 1; an estimate if the player is below the list, 0 if he has no score or there is no list.</param>
    public sealed record Result(IReadOnlyList<RankData> Rankings, int MyRank);

    public static Result Build(IReadOnlyList<RankData> source, RankData mine, int maxRankingCount)
    {
        var ranking = source.Where(entry => entry.score > 0).ToList();
        var known = ranking.Count;
        if (known == 0 || mine.score <= 0)
            return new(ranking, 1 + ranking.FindIndex(entry => entry.numberId == mine.numberId));
        ranking.RemoveAll(entry => entry.numberId == mine.numberId);
        // On a tie, the others were there first.
        var place = ranking.FindIndex(entry => entry.score < mine.score);
        if (place < 0)
            place = ranking.Count;
        if (place > 0 && place == ranking.Count && known >= maxRankingCount && mine.score < ranking[^1].score)
            return new(ranking, RankingEstimator.EstimateBeyondList(place, mine.score, ranking[^1].score));
        ranking.Insert(place, mine);
        return new([.. ranking.Take(maxRankingCount)], place + 1);
    }
}
