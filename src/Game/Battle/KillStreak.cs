namespace Quorvane.Battle;

/// <summary>Kills in quick succession.</summary>
public sealed class KillStreak
{
    private const float MaxPause = 2;

    private float _remainingTime;

    public int Count { get; private set; }

    /// <summary>Share of the time left until the streak ends.</summary>
    public float RemainingShare => _remainingTime / MaxPause;

    internal void Add(int kills) => (Count, _remainingTime) = (Count + kills, MaxPause);

    internal void Tick(float seconds)
    {
        _remainingTime = Math.Max(0, _remainingTime - seconds);
        if (_remainingTime == 0)
            Count = 0;
    }

    internal void Clear() => (Count, _remainingTime) = (0, 0);
}
