namespace Engine.Scene;

/// <summary>Slows or stops time until disposed. In a routine, declare it with <c>using</c>, so that it ends however the routine does.</summary>
public sealed class TimeHold : IDisposable
{
    private readonly List<TimeHold> _holds;
    private readonly Func<float> _speed;

    internal TimeHold(List<TimeHold> holds, Func<float> speed)
    {
        (_holds, _speed) = (holds, speed);
        holds.Add(this);
    }

    internal float Speed => _speed();

    public void Dispose() => _holds.Remove(this);
}
