namespace Quorvane.Backend;

/// <summary>How boards store a score.</summary>
public static class StoredScore
{
    private const double TimeDivisor = 1e13;

    /// <summary>The score with a fraction that shrinks over time, so that the earlier of equal scores is higher.</summary>
    public static double Of(long score) => score + 1 - TimeUtils.GetCurrentTime() / TimeDivisor;
}
