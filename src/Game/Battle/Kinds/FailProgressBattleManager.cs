namespace Quorvane.Battle;

/// <summary>Won by holding out until the time is up.</summary>
public abstract class FailProgressBattleManager(BattleServices services) : DungeonBattleManager(services)
{
    public override BattleType BattleType => BattleType.FailProgressBattle;

    protected override void BattleClear() => KillAllMonster(false);

    protected override void FrameStep()
    {
        base.FrameStep();
        if (!IsInit || IsBattleEnd || BattleRemainTime > 0)
            return;
        BattleClear();
        EndGame(true, false, 1);
    }
}
