namespace Quorvane.Combat;

/// <summary>One crowd control on a fighter, remembered for a while after it ends.</summary>
public sealed class CCEntry
{
    /// <summary>Seconds left.</summary>
    public float Duration { get; set; }

    /// <summary>How many times it was applied while remembered.</summary>
    public int Count { get; set; }

    public SceneObject? FxObject { get; set; }

    /// <summary>World time at which it is forgotten, once it has ended.</summary>
    public double ForgottenAt { get; set; }

    public bool IsActive => Duration > 0;
}
