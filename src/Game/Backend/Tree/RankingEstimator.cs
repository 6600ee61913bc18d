namespace Quorvane.Backend;

/// <summary>Places a score on a board of which only the top is known.</summary>
public static class RankingEstimator
{
    public const int WorstRanking = 3000;

    /// <param name="rankDataList">The top of the board, highest score first.</param>
    /// <param name="score">The score to place.</param>
    /// <param name="maxRankingCount">How long the known top can be; a shorter one is the whole board.</param>
    public static int EstimateRank(IReadOnlyList<RankData>? rankDataList, long score, int maxRankingCount)
    {
        if (rankDataList is not { Count: > 0 })
            return 1;
        for (var i = 0; i < rankDataList.Count; i++)
        {
            if (rankDataList[i].score < score)
                return i + 1;
        }
        return rankDataList.Count < maxRankingCount
            ? rankDataList.Count + 1
            : EstimateBeyondList(rankDataList.Count, score, rankDataList[^1].score);
    }

    /// <summary>On a straight line from the last known place down to <see cref="WorstRanking"/> at a score of 0.</summary>
    public static int EstimateBeyondList(int listCount, long score, long lastScore)
    {
        if (lastScore < 1)
            return WorstRanking;
        var place = WorstRanking - (double)score / lastScore * (WorstRanking - listCount);
        return (int)Math.Max(Math.Min(place, WorstRanking), listCount + 1);
    }
}
