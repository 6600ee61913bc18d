namespace Quorvane.Bench;

/// <summary>Plays accounts for some weeks, and reports how high they climb in the arena. With gems, every tier must be in reach.</summary>
internal static class Climb
{
    /// <param name="accounts">Each has a fixed seed.</param>
    /// <param name="extraMatches">Matches that each buys with gems a day.</param>
    public static void Watch(int weeks, int accounts, int extraMatches)
    {
        var peaks = Enumerable.Range(1, accounts).AsParallel().Select(seed => Play(seed, weeks, extraMatches)).ToList();
        peaks.ForEach(static peak => Console.WriteLine($"highest rating after each week: {string.Join(' ', peak)}"));
        Figures.Print("climb.lowest_peak", peaks.Min(static peak => peak[^1]), PvpTierTable.GetTier(peaks.Min(static peak => peak[^1])).ToString());
    }

    /// <summary>The highest rating after each week.</summary>
    private static List<int> Play(int seed, int weeks, int extraMatches)
    {
        using var game = new HeadlessGame(seed);
        var (player, arenaPlayer, peaks) = (new DailyPlayer(game), new ArenaPlayer(game), new List<int>());
        for (var day = 0; day < weeks * 7; day++)
        {
            player.PlayDay(day);
            arenaPlayer.PlayDay(extraMatches);
            if (day % 7 == 6)
                peaks.Add(arenaPlayer.PeakRating);
        }
        return peaks;
    }
}
