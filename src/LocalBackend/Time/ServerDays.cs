namespace Quorvane.LocalBackend;

/// <summary>When the hour, day, week or month of a given time began, in Unix milliseconds. All are UTC.</summary>
internal static class ServerDays
{
    private const int DaysFromMondayToEpoch = 3;

    public static long StartOfHour(long time) => time - time % TimeUtils.OneHourMillisecond;

    public static long StartOfDay(long time) => time - time % TimeUtils.OneDayMillisecond;

    /// <summary>Monday.</summary>
    public static long StartOfWeek(long time) =>
        StartOfDay(time) - (time / TimeUtils.OneDayMillisecond + DaysFromMondayToEpoch) % 7 * TimeUtils.OneDayMillisecond;

    public static long StartOfMonth(long time) => StartOfDay(time) - (TimeUtils.TimestampToDateTime(time).Day - 1) * TimeUtils.OneDayMillisecond;
}
