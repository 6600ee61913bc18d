namespace Quorvane.Battle;

/// <summary>Won by reaching a goal, lost when the time is up before.</summary>
public abstract class ObjectiveBattleManager : DungeonBattleManager
{
    public override void InitBattleData(BattleContents battleContents, Player hero, int difficult)
    {
        battleType = BattleType.ObjectiveBattle;
        base.InitBattleData(battleContents, hero, difficult);
    }

    /// <summary>Counts towards the goal.</summary>
    public virtual void MinusObjectCount(int count)
    {
        if (GetCurrentWave() is not { } wave)
            return;
        wave.AddKillPoint(count);
        if (wave.isClear)
            BattleClear();
    }

    protected void InitObjectGoalCount(int goalCount)
    {
        var wave = GetCurrentWave()!;
        wave.WaveData = wave.WaveData with { Goal = goalCount };
    }

    protected override void BattleClear()
    {
        if (!isBattleStart)
            return;
        KillAllMonster(false);
        EndGame(true, false, 1);
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        if (isInit && !isBattleEnd && battleTime > 0 && battleRemainTime <= 0)
            EndGame(false, false, 1);
    }
}
