namespace Quorvane.Battle;

/// <summary>Nothing to decide: the battle waits while the player looks at who has won it.</summary>
public sealed class ClearLogChoice : BattleChoice
{
    public override void Decide() { }
}
