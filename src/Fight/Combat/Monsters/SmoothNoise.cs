namespace Quorvane.Combat;

/// <summary>Stateless noise that changes smoothly over time.</summary>
public static class SmoothNoise
{
    /// <summary>From −0.5 to 0.5; each seed has its own curve.</summary>
    public static float At(int seed, float time)
    {
        var step = (int)MathF.Floor(time);
        var fraction = time - step;
        return float.Lerp(RandomSource.Noise(seed, step), RandomSource.Noise(seed, step + 1), fraction * fraction * (3 - 2 * fraction)) - 0.5f;
    }
}
