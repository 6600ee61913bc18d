namespace Quorvane.Combat;

/// <summary>One crowd control of a fighter, and for a while after it ended the memory of it.</summary>
public sealed class CCEntry
{
    private const float Memory = 15;

    /// <summary>Seconds left.</summary>
    public float duration { get; set; }

    /// <summary>How often it was applied while remembered.</summary>
    public int count { get; set; }

    public SceneObject? FxObject { get; set; }

    /// <summary>Seconds for which it is remembered once it has ended.</summary>
    public float disableTimer { get; set; }

    public bool IsActive => duration > 0;

    public void SetDuration(float seconds) => (duration, disableTimer) = (seconds, Memory);
}
