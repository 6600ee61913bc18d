namespace Quorvane.Startup;

/// <summary>Why the game returned to the landing scene, which tells the player.</summary>
public sealed class ExitData
{
    public ExitType Reason { get; set; }
}
