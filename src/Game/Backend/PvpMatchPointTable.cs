namespace Quorvane.Backend;

/// <summary>How a match changes the rating: a stronger opponent gives more and costs less.</summary>
public static class PvpMatchPointTable
{
    private static readonly (long Gap, int Win, int Loss)[] Rows = [(100, 20, -5), (50, 15, -8), (20, 10, -10), (-19, 8, -10), (long.MinValue, 6, -10)];

    /// <summary>
    /// The highest rating the board accepts next. It rises by one match at a time, but the first one of a week is accepted
    /// as is: the player may be new to the board or back after a long break. Only ratings sent since then have a fraction.
    /// </summary>
    public static double MaxNextRating(double? storedRating) =>
        storedRating is { } rating && !double.IsInteger(rating) ? Math.Floor(rating) + Rows[0].Win : double.PositiveInfinity;

    public static (int Win, int Loss) GetPoints(long myScore, long opponentScore)
    {
        var row = 0;
        while (opponentScore - myScore < Rows[row].Gap)
            row++;
        return (Rows[row].Win, Rows[row].Loss);
    }
}
