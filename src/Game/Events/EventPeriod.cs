namespace Quorvane.Events;

/// <summary>When an event, or one of its shops, is open. A negative end means no end.</summary>
public readonly record struct EventPeriod(bool IsOn, long StartTime, long EndTime)
{
    public bool IsOpen => IsOn && (EndTime < 0 || StartTime < Now && Now < EndTime);

    public bool IsWaitingToOpen => IsOn && Now < StartTime && (EndTime < 0 || Now < EndTime);

    private static long Now => TimeUtils.GetCurrentTime();

    private bool IsEndless => EndTime is < 0 or >= TimeUtils.MaxTime;

    /// <summary>The time left as display text, which screens rebuild every second.</summary>
    public static string GetRemainText(long seconds) => seconds == long.MaxValue
        ? Lang.K.main_remain_endless
        : Lang.K.main_end_remain_time(TimeUtils.ConvertTimeString(seconds: seconds));

    /// <summary>The first and last day, in the language's order of day and month; empty without an end.</summary>
    public string GetPeriodText()
    {
        if (IsEndless)
            return "";
        var format = Lang.GetLanguage() switch
        {
            LanguageCode.En => "d MMM",
            LanguageCode.De => "d.M.",
            LanguageCode.Fr or LanguageCode.Es or LanguageCode.Pt or LanguageCode.Vi => "d/M",
            _ => "M/d",
        };
        return $"{Day(StartTime)} – {Day(EndTime - 1)}";

        string Day(long time) => TimeUtils.TimestampToLocalDateTime(time).ToString(format, System.Globalization.CultureInfo.InvariantCulture);
    }

    public long GetRemainSeconds() => IsEndless ? long.MaxValue : Math.Max(0, EndTime - Now) / TimeUtils.OneSecondMillisecond;

    public long GetSecondsToOpening() => Math.Max(0, StartTime - Now) / TimeUtils.OneSecondMillisecond;
}
