using System.Globalization;

namespace Quorvane.Core;

/// <summary>Days, weeks and months start at midnight UTC, weeks on Monday. Ranking weeks, logs and backups use Korean time.</summary>
public static partial class TimeUtils
{
    public static long DateTimeToTimestamp(DateTime time) => (time.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerMillisecond;

    public static DateTime TimestampToDateTime(long time) => DateTime.UnixEpoch.AddMilliseconds(time);

    public static DateTime TimestampToKoreaDateTime(long time) => TimestampToDateTime(time).AddHours(PlusKoreaHour);

    public static DateTime TimestampToLocalDateTime(long time) => TimestampToDateTime(time).ToLocalTime();

    /// <summary>The player's local date, in one format for all.</summary>
    public static string TimestampToLocalDay(long time) => TimestampToLocalDateTime(time).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    public static DateTime GetCurrentDateTime() => TimestampToDateTime(GetCurrentTime());

    public static string GetCurrentKoreaDateString() =>
        TimestampToKoreaDateTime(GetCurrentTime()).ToString("yy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    /// <summary>The name of an hour's backup: day and hour in Korea.</summary>
    public static string DayHourNode(long time)
    {
        var koreaTime = TimestampToKoreaDateTime(time);
        return $"{koreaTime.Day:D2}_{koreaTime.Hour:D2}";
    }

    public static TimeSpan GetDateTimeUntilNextDay()
    {
        var now = GetCurrentDateTime();
        return now.Date.AddDays(1) - now;
    }

    public static TimeSpan GetDateTimeUntilNextWeek()
    {
        var now = GetCurrentDateTime();
        var sinceMonday = ((int)now.DayOfWeek + 6) % 7;
        return now.Date.AddDays(7 - sinceMonday) - now;
    }

    public static TimeSpan GetDateTimeUntilNextMonth()
    {
        var now = GetCurrentDateTime();
        return now.Date.AddDays(1 - now.Day).AddMonths(1) - now;
    }

    /// <summary>Time until that weekday and hour in Korea; a whole week if it is exactly then.</summary>
    public static TimeSpan GetTimeUntilNextKoreaDayOfWeek(long time, DayOfWeek day, int hour, int minute = 0)
    {
        var koreaTime = TimestampToKoreaDateTime(time);
        var target = koreaTime.Date.AddDays((day - koreaTime.DayOfWeek + 7) % 7).AddHours(hour).AddMinutes(minute);
        return (target > koreaTime ? target : target.AddDays(7)) - koreaTime;
    }

    /// <summary>Minutes and seconds. Countdowns only show 00:00 once over.</summary>
    public static string ToMMSS(float seconds, bool isCountdown)
    {
        var wholeSeconds = Math.Max(0, (int)(isCountdown ? MathF.Ceiling(seconds) : MathF.Floor(seconds)));
        return $"{wholeSeconds / 60:00}:{wholeSeconds % 60:00}";
    }
}
