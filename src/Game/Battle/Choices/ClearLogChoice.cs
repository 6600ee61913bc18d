namespace Quorvane.Battle;

/// <summary>Nothing to decide: the battle pauses while the player reads who has won it.</summary>
public sealed class ClearLogChoice : BattleChoice
{
    public override void Decide() { }
}
