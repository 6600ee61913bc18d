namespace Quorvane.Social;

/// <summary>Maps a knight's chapters won to his power, averaged over runs that won them.</summary>
internal static class KnightPower
{
    /// <summary>Power grows exponentially by chapter, so its logarithm is stored.</summary>
    private static readonly double[] LogPowers =
        [.. DataLoader.DataLoad<KnightRun>("Data/KnightRun").GroupBy(static run => run.Chapter).OrderBy(static runs => runs.Key)
            .Select(static runs => Math.Log(runs.Average(static run => BigNumber.FromLongScore(run.Power).ToDouble())))];

    public static int Chapters => LogPowers.Length;

    /// <param name="chapters">Chapters won, including a fraction.</param>
    public static double After(double chapters)
    {
        var wonChapters = Math.Clamp((int)chapters, 0, Chapters - 1);
        return Math.Exp(double.Lerp(LogPowers[wonChapters], LogPowers[Math.Min(wonChapters + 1, Chapters - 1)], Math.Min(1, chapters - wonChapters)));
    }

    /// <summary>The chapters won by knights of that power.</summary>
    public static double ChaptersOf(double power)
    {
        var logPower = Math.Clamp(Math.Log(power), LogPowers[0], LogPowers[^1]);
        var nextIndex = Math.Max(1, Array.FindIndex(LogPowers, value => value >= logPower));
        return nextIndex - 1 + (logPower - LogPowers[nextIndex - 1]) / (LogPowers[nextIndex] - LogPowers[nextIndex - 1]);
    }
}
