namespace Quorvane.Core;

/// <summary>The weeks of the arena and the rune dungeon. They end on a Wednesday morning in Korea.</summary>
public static class RankingWeek
{
    private static readonly TimeSpan Length = TimeSpan.FromDays(7);

    public static TimeSpan Left(long time) => TimeUtils.GetTimeUntilNextKoreaDayOfWeek(time, DayOfWeek.Wednesday, 9);

    /// <summary>Grows by one with each week.</summary>
    public static long Count(long time) => (TimeSpan.FromMilliseconds(time) + Left(time)).Ticks / Length.Ticks;

    /// <summary>How far the knights are, from 0 to 1. They rest in the last hour, so that nobody is overtaken unseen when the week ends.</summary>
    public static double Part(long time) => Math.Min(1, (Length - Left(time)) / (Length - TimeSpan.FromHours(1)));
}
