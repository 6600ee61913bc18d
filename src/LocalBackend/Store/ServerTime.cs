namespace Quorvane.LocalBackend;

/// <summary>The backend's clock in Unix milliseconds. When the machine's clock is set back, it goes on from where it was.</summary>
internal sealed class ServerTime(TimeProvider clock)
{
    private readonly Lock _lock = new();
    private long _last;
    private long _ahead;

    public long Now()
    {
        lock (_lock)
        {
            var now = clock.GetUtcNow().ToUnixTimeMilliseconds() + _ahead;
            if (now < _last)
            {
                _ahead += _last - now;
                now = _last;
            }
            return _last = now;
        }
    }

    public void NotBefore(long time)
    {
        lock (_lock)
            _last = Math.Max(_last, time);
    }
}
