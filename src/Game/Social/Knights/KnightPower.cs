namespace Quorvane.Social;

/// <summary>How strong knights are who have come a certain way: as strong as those who have won these chapters.</summary>
internal static class KnightPower
{
    /// <summary>From chapter to chapter power multiplies, so it is kept as its logarithm.</summary>
    private static readonly double[] Powers =
        [.. DataLoader.DataLoad<KnightRun>("Data/KnightRun").GroupBy(static run => run.Chapter).OrderBy(static runs => runs.Key)
            .Select(static runs => Math.Log(runs.Average(static run => BigNumber.FromLongScore(run.Power).ToDouble())))];

    public static int Chapters => Powers.Length;

    /// <param name="chapters">Won, with the share of the next one.</param>
    public static double After(double chapters)
    {
        var won = Math.Clamp((int)chapters, 0, Chapters - 1);
        return Math.Exp(double.Lerp(Powers[won], Powers[Math.Min(won + 1, Chapters - 1)], Math.Min(1, chapters - won)));
    }

    /// <summary>The chapters after which knights are that strong.</summary>
    public static double ChaptersOf(double power)
    {
        var wanted = Math.Clamp(Math.Log(power), Powers[0], Powers[^1]);
        var next = Math.Max(1, Array.FindIndex(Powers, reached => reached >= wanted));
        return next - 1 + (wanted - Powers[next - 1]) / (Powers[next] - Powers[next - 1]);
    }
}
