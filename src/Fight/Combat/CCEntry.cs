namespace Quorvane.Combat;

/// <summary>One crowd control of a fighter, and for a while after it ended the memory of it.</summary>
public sealed class CCEntry
{
    private const float Memory = 15;

    /// <summary>Seconds left.</summary>
    public float Duration { get; set; }

    /// <summary>How often it was applied while remembered.</summary>
    public int Count { get; set; }

    public SceneObject? FxObject { get; set; }

    /// <summary>Seconds for which it is remembered once it has ended.</summary>
    public float DisableTimer { get; set; }

    public bool IsActive => Duration > 0;

    public void SetDuration(float seconds) => (Duration, DisableTimer) = (seconds, Memory);
}
