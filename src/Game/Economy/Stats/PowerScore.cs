namespace Quorvane.Economy;

/// <summary>Power as it is told to others, and how it is shown: everywhere the same number.</summary>
public static class PowerScore
{
    public static long Of(BigNumber power) => power.ToBigInt(true).ToLongScore();

    public static string TextOf(long score) => BigNumber.FromLongScore(score).GetUnitString(0);
}
