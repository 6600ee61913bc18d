namespace Quorvane.Backend;

/// <summary>Estimates ranks below the known top of a board.</summary>
public static class RankingEstimator
{
    public const int WorstRanking = 3000;

    /// <summary>Interpolates linearly from the last known rank to <see cref="WorstRanking"/> at a score of 0.</summary>
    public static int EstimateBeyondList(int listCount, long score, long lastScore)
    {
        if (lastScore < 1)
            return WorstRanking;
        var rank = WorstRanking - (double)score / lastScore * (WorstRanking - listCount);
        return (int)Math.Max(Math.Min(rank, WorstRanking), listCount + 1);
    }
}
