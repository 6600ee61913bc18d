namespace Quorvane.Bench;

/// <summary>Lets accounts live for some weeks, and tells how high they climb in the arena. With gems each tier must be within reach.</summary>
internal static class Climb
{
    /// <param name="accounts">Each has a fixed seed.</param>
    /// <param name="bought">Matches that each pays with gems a day.</param>
    public static void Watch(int weeks, int accounts, int bought)
    {
        var peaks = Enumerable.Range(1, accounts).AsParallel().Select(seed => Live(seed, weeks, bought)).ToList();
        peaks.ForEach(static peak => Console.WriteLine(string.Join(' ', peak)));
        Figures.Print("climb.lowest_peak", peaks.Min(static peak => peak[^1]), PvpTierTable.GetTier(peaks.Min(static peak => peak[^1])).ToString());
    }

    /// <summary>The highest rating after each week.</summary>
    private static List<int> Live(int seed, int weeks, int bought)
    {
        using var game = new HeadlessGame(seed);
        var (player, fighter, peaks) = (new DailyPlayer(game), new ArenaPlayer(game), new List<int>());
        for (var day = 0; day < weeks * 7; day++)
        {
            player.Live(day);
            fighter.Live(bought);
            if (day % 7 == 6)
                peaks.Add(fighter.Peak);
        }
        return peaks;
    }
}
