namespace Quorvane.Backend;

/// <summary>Places a score on a board of which only the top is known.</summary>
public static class RankingEstimator
{
    public const int WorstRanking = 3000;

    /// <summary>On a straight line from the last known place down to <see cref="WorstRanking"/> at a score of 0.</summary>
    public static int EstimateBeyondList(int listCount, long score, long lastScore)
    {
        if (lastScore < 1)
            return WorstRanking;
        var place = WorstRanking - (double)score / lastScore * (WorstRanking - listCount);
        return (int)Math.Max(Math.Min(place, WorstRanking), listCount + 1);
    }
}
