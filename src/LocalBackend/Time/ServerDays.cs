namespace Quorvane.LocalBackend;

/// <summary>When the hour, day, week or month of a given time began, in Unix milliseconds. All are UTC.</summary>
internal static class ServerDays
{
    public const long HourLength = TimeUtils.OneHourMillisecond;
    public const long DayLength = TimeUtils.OneDayMillisecond;

    private const int DaysFromMondayToEpoch = 3;

    public static long StartOfHour(long time) => time - time % HourLength;

    public static long StartOfDay(long time) => time - time % DayLength;

    /// <summary>Monday.</summary>
    public static long StartOfWeek(long time) => StartOfDay(time) - (time / DayLength + DaysFromMondayToEpoch) % 7 * DayLength;

    public static long StartOfMonth(long time)
    {
        var date = DateTimeOffset.FromUnixTimeMilliseconds(time);
        return StartOfDay(time) - (date.Day - 1) * DayLength;
    }
}
