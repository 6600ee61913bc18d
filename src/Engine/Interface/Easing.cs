namespace Engine.Interface;

/// <summary>How an animation is timed.</summary>
public enum Easing
{
    Linear,
    QuadIn,
    QuadOut,
    SineOut,
    CubicIn,
    CubicOut,
    BackOut,
    SmoothStep,

    /// <summary>0 → 1.15 → 1: things that pop up.</summary>
    Pop,

    /// <summary>There and back: 0 → 1 → 0.</summary>
    Swing,
}

public static class Ease
{
    private const float Overshoot = 1.70158f;

    /// <summary>The progress, mostly 0 to 1, after this fraction of the duration.</summary>
    public static float At(Easing easing, float time)
    {
        var remaining = 1 - time;
        return easing switch
        {
            Easing.QuadIn => time * time,
            Easing.QuadOut => 1 - remaining * remaining,
            Easing.SineOut => MathF.Sin(time * MathF.PI / 2),
            Easing.CubicIn => time * time * time,
            Easing.CubicOut => 1 - remaining * remaining * remaining,
            Easing.BackOut => 1 - (Overshoot + 1) * remaining * remaining * remaining + Overshoot * remaining * remaining,
            Easing.SmoothStep => time * time * (3 - 2 * time),
            Easing.Pop => time < 0.6f ? 1.15f * At(Easing.CubicOut, time / 0.6f) : 1.15f - 0.15f * At(Easing.SmoothStep, (time - 0.6f) / 0.4f),
            Easing.Swing => MathF.Sin(time * MathF.PI),
            _ => time,
        };
    }
}
