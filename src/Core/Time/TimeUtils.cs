namespace Quorvane.Core;

/// <summary>The game's clock: the last server time plus the time since, so that changing the device's clock has no effect. In Unix milliseconds.</summary>
public static partial class TimeUtils
{
    public const int PlusKoreaHour = 9;

    /// <summary>A deadline that never comes.</summary>
    public const long MaxTime = 4_070_876_400_000;

    public const long OneMinuteSecond = 60;
    public const long OneSecondMillisecond = 1_000;
    public const long OneMinuteMillisecond = 60_000;
    public const long OneHourMillisecond = 3_600_000;
    public const long OneDayMillisecond = 86_400_000;

    private const long ServerTimeLifetime = 10 * OneMinuteMillisecond;

    /// <summary>The server's reset times; subscribers get the current ones at once, then every change.</summary>
    public static ReadOnlyReactiveProperty<TimeChangeData> TimeChange => Clock.TimeChange;

    private static TimeProvider WorldClock => Session.Current.World.Clock;

    private static ServerClock Clock => Session.State<ServerClock>();

    public static void UpdateServerTime(long serverTime)
    {
        (Clock.ServerTime, Clock.ReceivedAt, Clock.IsSilenceLogged) = (serverTime, WorldClock.GetTimestamp(), false);
        Log.Info($"[ServerTime] UpdateServerTime {TimestampToLocalDateTime(serverTime)}");
    }

    public static long GetCurrentTime()
    {
        if (Clock.ReceivedAt is not null)
            return Clock.ServerTime + Clock.Elapsed;
        Clock.LogSilence("The server hasn't sent its time yet.");
        return GetLocalCurrentTime();
    }

    /// <summary>False if the server has been silent for more than ten minutes.</summary>
    public static bool IsValidServerTime()
    {
        var elapsed = Clock.Elapsed;
        if (elapsed <= ServerTimeLifetime)
            return true;
        Clock.LogSilence($"The server has been silent for {elapsed} ms.");
        return false;
    }

    /// <summary>What the device's own clock says.</summary>
    public static long GetLocalCurrentTime() => WorldClock.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>The device's local date and time.</summary>
    public static DateTime Now() => WorldClock.GetLocalNow().DateTime;

    public static Dictionary<string, object> GetTimeLog() => new()
    {
        ["ServerTime"] = Clock.ServerTime,
        ["Elapsed"] = Clock.Elapsed,
        ["LocalTime"] = GetLocalCurrentTime(),
    };

    /// <summary>Lasts until it is disposed or the scene's managers are cleared.</summary>
    public static IDisposable SubscribeTimeChange(Action<TimeChangeData> action)
    {
        var subscription = Clock.TimeChange.Subscribe(action);
        Clock.Subscriptions.Add(subscription);
        return subscription;
    }

    public static void PublishTimeData(TimeChangeData data) => Clock.TimeChange.Value = data;

    public static void ClearSubscribe() => Clock.Subscriptions.Clear();

    private sealed class ServerClock : IDisposable
    {
        public long ServerTime { get; set; }
        public long? ReceivedAt { get; set; }
        public ReactiveProperty<TimeChangeData> TimeChange { get; } = new();
        public CompositeDisposable Subscriptions { get; } = [];

        public bool IsSilenceLogged { get; set; }

        public long Elapsed => ReceivedAt is { } start ? (long)WorldClock.GetElapsedTime(start).TotalMilliseconds : 0;

        /// <summary>Logs once until the server answers again: the time is read every frame, which would flood the log.</summary>
        public void LogSilence(string message)
        {
            if (!IsSilenceLogged)
                Log.Info("[ServerTime] " + message);
            IsSilenceLogged = true;
        }

        public void Dispose()
        {
            Subscriptions.Dispose();
            TimeChange.Dispose();
        }
    }
}
