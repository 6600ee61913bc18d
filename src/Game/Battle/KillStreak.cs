namespace Quorvane.Battle;

/// <summary>Kills in quick succession.</summary>
public sealed class KillStreak
{
    private const float MaxPause = 2;

    private float _left;

    public int Count { get; private set; }

    /// <summary>Share of the time left until the streak ends.</summary>
    public float Remaining => _left / MaxPause;

    internal void Add(int kills) => (Count, _left) = (Count + kills, MaxPause);

    internal void Tick(float seconds)
    {
        _left = Math.Max(0, _left - seconds);
        if (_left == 0)
            Count = 0;
    }

    internal void Clear() => (Count, _left) = (0, 0);
}
