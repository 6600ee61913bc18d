namespace Quorvane.Skills;

/// <summary>The bow that fired an arrow, and how many of its arrows are in the air.</summary>
public sealed class ArrowEmissionSource(int bowInstanceId)
{
    public int BowInstanceId { get; } = bowInstanceId;
    public int ActiveArrowCount { get; set; }
}
