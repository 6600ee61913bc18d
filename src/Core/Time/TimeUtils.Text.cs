namespace Quorvane.Core;

public static partial class TimeUtils
{
    /// <summary>Time left, in its two largest units.</summary>
    public static string ConvertTimeString(long milliseconds)
    {
        var left = TimeSpan.FromMilliseconds(Math.Max(0, milliseconds));
        return left switch
        {
            { TotalMinutes: < 1 } => Lang.K.main_second(left.Seconds),
            { TotalHours: < 1 } => Lang.K.main_minute_second(left.Minutes, left.Seconds),
            { TotalDays: < 1 } => Lang.K.main_hour_minute(left.Hours, left.Minutes),
            _ => Lang.K.main_day_hour(left.Days, left.Hours),
        };
    }

    /// <summary>Name the argument in calls: whole numbers would count as milliseconds.</summary>
    public static string ConvertTimeString(double seconds) => ConvertTimeString((long)Math.Round(seconds * OneSecondMillisecond));

    public static string GetStringUntilNextDay() => RefreshText(GetDateTimeUntilNextDay());

    public static string GetStringUntilNextWeek() => RefreshText(GetDateTimeUntilNextWeek());

    public static string GetStringUntilNextMonth() => RefreshText(GetDateTimeUntilNextMonth());

    private static string RefreshText(TimeSpan left) =>
        $"{Lang.K.main_refresh_remain_time} {ConvertTimeString((long)left.TotalMilliseconds)}";
}
