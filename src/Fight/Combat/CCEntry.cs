namespace Quorvane.Combat;

/// <summary>One crowd control of a fighter, and for a while after it ended the memory of it.</summary>
public sealed class CCEntry
{
    /// <summary>Seconds left.</summary>
    public float Duration { get; set; }

    /// <summary>How often it was applied while remembered.</summary>
    public int Count { get; set; }

    public SceneObject? FxObject { get; set; }

    /// <summary>Until then it is remembered once it has ended.</summary>
    public double ForgottenAt { get; set; }

    public bool IsActive => Duration > 0;
}
