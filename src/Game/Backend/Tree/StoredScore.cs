namespace Quorvane.Backend;

/// <summary>How a score lies on a board.</summary>
public static class StoredScore
{
    private const double TimeDivisor = 1e13;

    /// <summary>The score with a fraction that shrinks as time goes on, so that of equal scores the earlier one is higher.</summary>
    public static double Of(long score) => score + 1 - TimeUtils.GetCurrentTime() / TimeDivisor;
}
