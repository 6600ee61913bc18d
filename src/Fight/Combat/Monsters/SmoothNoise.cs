namespace Quorvane.Combat;

/// <summary>Stateless noise that changes smoothly over time.</summary>
public static class SmoothNoise
{
    /// <summary>From −0.5 to 0.5; each number has its own curve.</summary>
    public static float At(int number, float time)
    {
        var step = (int)MathF.Floor(time);
        var share = time - step;
        return float.Lerp(Hash(number, step), Hash(number, step + 1), share * share * (3 - 2 * share)) - 0.5f;
    }

    private static float Hash(int number, int step)
    {
        var mix = (uint)(number * 374761393 + step * 668265263);
        mix = (mix ^ (mix >> 13)) * 1274126177;
        return ((mix ^ (mix >> 16)) & 0xFFFFFF) / 16777216f;
    }
}
