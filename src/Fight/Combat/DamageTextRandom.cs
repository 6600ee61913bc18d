namespace Quorvane.Combat;

/// <summary>Chance for what is only seen. It has a source of its own, so that a shown battle goes as an unseen one.</summary>
public static class DamageTextRandom
{
    private static RandomSource Source => Session.State<State>().Source;

    public static int Range(int minInclusive, int maxExclusive) => Source.Range(minInclusive, maxExclusive);

    public static float Range(float min, float max) => Source.Range(min, max);

    /// <summary>A place on the ground within a circle.</summary>
    public static Vector3 InCircle(float radius) => Flat.Direction(Range(0f, 360f)) * (radius * MathF.Sqrt(Range(0f, 1f)));

    private sealed class State
    {
        public RandomSource Source { get; } = new(0);
    }
}
