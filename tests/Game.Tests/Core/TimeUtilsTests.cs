namespace Quorvane.Tests.Core;

public sealed class TimeUtilsTests : IDisposable
{
    private const long Minutes = TimeUtils.OneMinuteMillisecond;

    private static readonly DateTime Monday = new(2026, 3, 2, 10, 0, 0, DateTimeKind.Utc);

    private readonly Session _session = new(new World(start: Monday));

    public void Dispose() => _session.Dispose();

    [Fact]
    public void Follows_the_server_whatever_the_device_says()
    {
        Assert.Equal(TimeUtils.DateTimeToTimestamp(Monday), TimeUtils.GetCurrentTime());

        TimeUtils.UpdateServerTime(5_000);
        _session.World.Clock.SetUtcNow(DateTimeOffset.UnixEpoch);
        _session.World.Clock.Advance(TimeSpan.FromMinutes(10));
        Assert.Equal(5_000 + 10 * Minutes, TimeUtils.GetCurrentTime());
        Assert.True(TimeUtils.IsValidServerTime());

        _session.World.Clock.Advance(TimeSpan.FromMilliseconds(1));
        Assert.False(TimeUtils.IsValidServerTime());
    }

    /// <summary>Time is read every frame, so repeated warnings would flood the log.</summary>
    [Fact]
    public void Reports_a_silent_server_once()
    {
        var log = new List<string>();
        Log.SendTo(log.Add);
        TimeUtils.GetCurrentTime();
        TimeUtils.GetCurrentTime();
        Assert.Single(log);

        TimeUtils.UpdateServerTime(5_000);
        _session.World.Clock.Advance(TimeSpan.FromMinutes(11));
        TimeUtils.IsValidServerTime();
        TimeUtils.IsValidServerTime();
        Log.SendTo(null);
        Assert.Equal(3, log.Count);
    }

    [Fact]
    public void Publishes_each_change_of_the_reset_times_once_until_cleared()
    {
        var first = new TimeChangeData(Day: 1, 0, 0, 0, 0);
        var published = new List<TimeChangeData>();
        TimeUtils.SubscribeTimeChange(published.Add);

        TimeUtils.PublishTimeData(first);
        TimeUtils.PublishTimeData(first);
        TimeUtils.ClearSubscribe();
        TimeUtils.PublishTimeData(first with { Hour = 2 });

        Assert.Equal([default, first], published);
        Assert.True(new TimeChangeData { WeekCount = 3 }.IsEmpty);
    }

    [Fact]
    public void Counts_down_to_the_next_day_week_and_month()
    {
        Assert.Equal(TimeSpan.FromHours(14), TimeUtils.GetDateTimeUntilNextDay());
        Assert.Equal(new TimeSpan(6, 14, 0, 0), TimeUtils.GetDateTimeUntilNextWeek());
        Assert.Equal(new TimeSpan(29, 14, 0, 0), TimeUtils.GetDateTimeUntilNextMonth());

        TimeUtils.UpdateServerTime(TimeUtils.DateTimeToTimestamp(new DateTime(2026, 3, 8, 23, 0, 0)));
        Assert.Equal(TimeSpan.FromHours(1), TimeUtils.GetDateTimeUntilNextWeek());
    }

    [Fact]
    public void Ranking_weeks_and_backups_follow_Korean_time()
    {
        var wednesdayNine = TimeUtils.DateTimeToTimestamp(new DateTime(2026, 3, 4));

        Assert.Equal(TimeSpan.FromDays(7), TimeUtils.GetTimeUntilNextKoreaDayOfWeek(wednesdayNine, DayOfWeek.Wednesday, 9));
        Assert.Equal(TimeSpan.FromMilliseconds(1), TimeUtils.GetTimeUntilNextKoreaDayOfWeek(wednesdayNine - 1, DayOfWeek.Wednesday, 9));
        Assert.Equal((1L, 0.0), (RankingWeek.Number(wednesdayNine) - RankingWeek.Number(wednesdayNine - 1), RankingWeek.KnightProgress(wednesdayNine)));
        Assert.Equal(2931, RankingWeek.Number(wednesdayNine));
        Assert.Equal("01_09", TimeUtils.DayHourNode(0));
        Assert.Equal("26-03-02 19:00:00", TimeUtils.GetCurrentKoreaDateString());
    }

    [Theory]
    [InlineData(59.2f, true, "01:00")]
    [InlineData(59.2f, false, "00:59")]
    [InlineData(-3f, true, "00:00")]
    [InlineData(6000f, false, "100:00")]
    public void Shows_minutes_and_seconds(float seconds, bool isCountdown, string shown) =>
        Assert.Equal(shown, TimeUtils.ToMMSS(seconds, isCountdown));

    [Theory]
    [InlineData(-5, "0s")]
    [InlineData(59_999, "59s")]
    [InlineData(60_000, "1m 0s")]
    [InlineData(86_399_999, "23h 59m")]
    [InlineData(86_400_000 + 3 * 3_600_000, "1d 3h")]
    public void Shows_what_remains_in_two_units(long milliseconds, string shown)
    {
        Lang.SetLanguage(LanguageCode.En);

        Assert.Equal(shown, TimeUtils.ConvertTimeString(milliseconds));
    }
}
