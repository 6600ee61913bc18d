namespace Quorvane.LocalBackend;

/// <summary>
/// The backend's clock in Unix milliseconds. It never goes back, and turning the machine's clock forth and back gains
/// nothing: a jump counts only as far as it leads beyond the highest time that the machine has shown.
/// </summary>
internal sealed class ServerTime(TimeProvider clock)
{
    private readonly Lock _lock = new();
    private long _highest = clock.GetUtcNow().ToUnixTimeMilliseconds();
    private long _ahead;
    private long _readAt = clock.GetTimestamp();

    /// <summary>What the machine's own clock shows.</summary>
    public long OfMachine => clock.GetUtcNow().ToUnixTimeMilliseconds();

    public long Now()
    {
        lock (_lock)
        {
            var elapsed = (long)clock.GetElapsedTime(_readAt).TotalMilliseconds;
            // Only whole milliseconds are taken, so that many short steps lose nothing.
            _readAt += elapsed * clock.TimestampFrequency / 1000;
            _highest = Math.Max(_highest + elapsed, OfMachine);
            return _highest + _ahead;
        }
    }

    /// <summary>
    /// Goes on from a stored time by what has passed on the machine's clock since, so that a clock which was wrong once
    /// neither stops time nor turns it back.
    /// </summary>
    /// <param name="last">The backend's last known time.</param>
    /// <param name="ofMachine">What the machine's clock showed then; none if nobody kept it.</param>
    public void GoOn(long last, long? ofMachine)
    {
        lock (_lock)
        {
            _readAt = clock.GetTimestamp();
            _highest = OfMachine;
            _ahead = Math.Max(last, last + _highest - (ofMachine ?? last)) - _highest;
        }
    }
}
