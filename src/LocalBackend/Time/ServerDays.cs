namespace Quorvane.LocalBackend;

/// <summary>When the hour, day, week or month of a given time began, in Unix milliseconds. All are UTC.</summary>
internal static class ServerDays
{
    public const long HourLength = TimeUtils.OneHourMillisecond;
    public const long DayLength = TimeUtils.OneDayMillisecond;

    private const int DaysFromMondayToEpoch = 3;

    public static long Hour(long time) => time - time % HourLength;

    public static long Day(long time) => time - time % DayLength;

    /// <summary>Monday.</summary>
    public static long Week(long time) => Day(time) - (time / DayLength + DaysFromMondayToEpoch) % 7 * DayLength;

    public static long Month(long time)
    {
        var date = DateTimeOffset.FromUnixTimeMilliseconds(time);
        return Day(time) - (date.Day - 1) * DayLength;
    }
}
