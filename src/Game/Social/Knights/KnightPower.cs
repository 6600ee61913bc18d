namespace Quorvane.Social;

/// <summary>Maps a knight's chapters won to his power, averaged over runs that won them.</summary>
internal static class KnightPower
{
    /// <summary>Power grows exponentially by chapter, so its logarithm is stored.</summary>
    private static readonly double[] Powers =
        [.. DataLoader.DataLoad<KnightRun>("Data/KnightRun").GroupBy(static run => run.Chapter).OrderBy(static runs => runs.Key)
            .Select(static runs => Math.Log(runs.Average(static run => BigNumber.FromLongScore(run.Power).ToDouble())))];

    public static int Chapters => Powers.Length;

    /// <param name="chapters">Chapters won, including a fraction.</param>
    public static double After(double chapters)
    {
        var won = Math.Clamp((int)chapters, 0, Chapters - 1);
        return Math.Exp(double.Lerp(Powers[won], Powers[Math.Min(won + 1, Chapters - 1)], Math.Min(1, chapters - won)));
    }

    /// <summary>The chapters won by knights of that power.</summary>
    public static double ChaptersOf(double power)
    {
        var wanted = Math.Clamp(Math.Log(power), Powers[0], Powers[^1]);
        var next = Math.Max(1, Array.FindIndex(Powers, reached => reached >= wanted));
        return next - 1 + (wanted - Powers[next - 1]) / (Powers[next] - Powers[next - 1]);
    }
}
