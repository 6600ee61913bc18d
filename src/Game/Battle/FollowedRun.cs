namespace Quorvane.Battle;

/// <summary>The run that the player has chosen as his example, and where it was won.</summary>
internal sealed class FollowedRun
{
    public BattleContents Contents { get; set; }
    public int Level { get; set; }
    public ClearLogData? Log { get; set; }
}
