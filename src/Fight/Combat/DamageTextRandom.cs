namespace Quorvane.Combat;

/// <summary>Random numbers for visuals. A separate source, so that battles run the same with and without a window.</summary>
public static class DamageTextRandom
{
    private static RandomSource Source => Session.State<State>().Source;

    public static int Range(int minInclusive, int maxExclusive) => Source.Range(minInclusive, maxExclusive);

    public static float Range(float min, float max) => Source.Range(min, max);

    /// <summary>A random offset in a flat circle.</summary>
    public static Vector3 InCircle(float radius) => Flat.Direction(Range(0f, 360f)) * (radius * MathF.Sqrt(Range(0f, 1f)));

    private sealed class State
    {
        public RandomSource Source { get; } = new(0);
    }
}
