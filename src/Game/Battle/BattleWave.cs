namespace Quorvane.Battle;

/// <summary>State of a wave in the running battle.</summary>
public sealed class BattleWave(BattleWaveData data)
{
    public BattleWaveData WaveData { get; set; } = data;

    /// <summary>Kills that count towards the wave's goal.</summary>
    public int TotalKillPoint { get; private set; }

    /// <summary>Seconds that the wave has run. Not used by the game.</summary>
    public float ElapsedBattleTime { get; set; }
    public bool IsClear { get; private set; }

    /// <summary>Spawning is complete.</summary>
    public bool IsFinishSpawn { get; set; }

    public void ClearLevel() => IsClear = true;

    public void AddKillPoint(int killPoint)
    {
        TotalKillPoint += killPoint;
        IsClear |= TotalKillPoint >= WaveData.Goal;
    }
}
