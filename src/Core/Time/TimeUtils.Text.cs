namespace Quorvane.Core;

public static partial class TimeUtils
{
    /// <summary>Time left, in its two largest units.</summary>
    public static string ConvertTimeString(long milliseconds)
    {
        var remaining = TimeSpan.FromMilliseconds(Math.Max(0, milliseconds));
        return remaining switch
        {
            { TotalMinutes: < 1 } => Lang.K.main_second(remaining.Seconds),
            { TotalHours: < 1 } => Lang.K.main_minute_second(remaining.Minutes, remaining.Seconds),
            { TotalDays: < 1 } => Lang.K.main_hour_minute(remaining.Hours, remaining.Minutes),
            _ => Lang.K.main_day_hour(remaining.Days, remaining.Hours),
        };
    }

    /// <summary>Name the argument in calls: whole numbers would count as milliseconds.</summary>
    public static string ConvertTimeString(double seconds) => ConvertTimeString((long)Math.Round(seconds * OneSecondMillisecond));

    public static string GetStringUntilNextDay() => RefreshText(GetDateTimeUntilNextDay());

    public static string GetStringUntilNextWeek() => RefreshText(GetDateTimeUntilNextWeek());

    public static string GetStringUntilNextMonth() => RefreshText(GetDateTimeUntilNextMonth());

    private static string RefreshText(TimeSpan remaining) =>
        $"{Lang.K.main_refresh_remain_time} {ConvertTimeString((long)remaining.TotalMilliseconds)}";
}
