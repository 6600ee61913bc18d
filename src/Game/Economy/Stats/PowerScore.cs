namespace Quorvane.Economy;

/// <summary>Power as a shareable score and as text, so it reads the same everywhere.</summary>
public static class PowerScore
{
    public static long Of(BigNumber power) => power.ToBigInt(true).ToLongScore();

    public static string TextOf(long score) => BigNumber.FromLongScore(score).GetUnitString(0);
}
