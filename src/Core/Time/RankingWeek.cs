namespace Quorvane.Core;

/// <summary>The weeks of the arena and the rune dungeon. They end on Wednesdays at 9:00 in Korea.</summary>
public static class RankingWeek
{
    private static readonly TimeSpan Length = TimeSpan.FromDays(7);

    public static TimeSpan TimeUntilEnd(long time) => TimeUtils.GetTimeUntilNextKoreaDayOfWeek(time, DayOfWeek.Wednesday, 9);

    /// <summary>Increases by one each week.</summary>
    public static long Number(long time) => (TimeSpan.FromMilliseconds(time) + TimeUntilEnd(time)).Ticks / Length.Ticks;

    /// <summary>The knights' progress, from 0 to 1. They stop for the last hour, so that nobody is overtaken unnoticed at the end.</summary>
    public static double KnightProgress(long time) => Math.Min(1, (Length - TimeUntilEnd(time)) / (Length - TimeSpan.FromHours(1)));
}
