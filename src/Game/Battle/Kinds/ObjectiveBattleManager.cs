namespace Quorvane.Battle;

/// <summary>Won by reaching a goal before time runs out.</summary>
public abstract class ObjectiveBattleManager(BattleServices services) : DungeonBattleManager(services)
{
    public override BattleType BattleType => BattleType.ObjectiveBattle;

    /// <summary>Share of the boss's health that is gone; 1 once the mission to kill him is complete.</summary>
    protected float GetBossProgress(BattleMissionType mission) => GetBattleMission(mission) is { IsComplete: true } ? 1
        : Enemies.Find(static enemy => enemy is { Type: CharacterType.Monster_Boss, IsDead: false }) is { } boss ? 1 - boss.Stats.HealthShare
        : 0;

    /// <summary>Counts towards the goal.</summary>
    public virtual void MinusObjectCount(int count)
    {
        if (GetCurrentWave() is not { } wave)
            return;
        wave.AddKillPoint(count);
        if (wave.IsClear)
            BattleClear();
    }

    protected void InitObjectGoalCount(int goalCount)
    {
        var wave = GetCurrentWave()!;
        wave.WaveData = wave.WaveData with { Goal = goalCount };
    }

    protected override void BattleClear()
    {
        if (!IsBattleStart)
            return;
        KillAllMonster(false);
        EndGame(true, false, 1);
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        if (IsInit && !IsBattleEnd && BattleTime > 0 && BattleRemainTime <= 0)
            EndGame(false, false, 1);
    }
}
