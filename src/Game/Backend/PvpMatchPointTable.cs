namespace Quorvane.Backend;

/// <summary>What a match does to the rating: the stronger the opponent, the more there is to win and the less to lose.</summary>
public static class PvpMatchPointTable
{
    private static readonly (long Gap, int Win, int Loss)[] Rows = [(100, 20, -5), (50, 15, -8), (20, 10, -10), (-19, 8, -10), (long.MinValue, 6, -10)];

    /// <summary>
    /// Up to where a rating may stand on the board next. It rises by one match at a time, but what a player brings to a week is
    /// taken as it is: he may be new to the board, or have rested for longer than it counts. Only what he has sent since then has a fraction.
    /// </summary>
    public static double HighestAfter(double? onBoard) =>
        onBoard is { } score && !double.IsInteger(score) ? Math.Floor(score) + Rows[0].Win : double.PositiveInfinity;

    public static (int Win, int Loss) GetPoints(long myScore, long opponentScore)
    {
        var row = 0;
        while (opponentScore - myScore < Rows[row].Gap)
            row++;
        return (Rows[row].Win, Rows[row].Loss);
    }
}
