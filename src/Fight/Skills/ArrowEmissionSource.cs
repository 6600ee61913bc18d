namespace Quorvane.Skills;

/// <summary>Counts how many arrows of one bow are in the air.</summary>
public sealed class ArrowEmissionSource
{
    public int ActiveArrowCount { get; set; }

    /// <summary>Whether the bow strikes back.</summary>
    public bool IsCounterAttack { get; init; }
}
