namespace Engine.Scene;

/// <summary>Somebody holds the time, until he disposes of this. A routine does so with <c>using</c>: then it lets go however it ends.</summary>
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
