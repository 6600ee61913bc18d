namespace Quorvane.Battle;

/// <summary>How a wave of the running battle goes.</summary>
public sealed class BattleWave(BattleWaveData data)
{
    public BattleWaveData WaveData { get; set; } = data;

    /// <summary>Kills that count towards the wave's goal.</summary>
    public int totalKillPoint { get; private set; }

    public float elapsedBattleTime { get; set; }
    public bool isClear { get; private set; }

    /// <summary>Nobody comes any more.</summary>
    public bool isFinishSpawn { get; set; }

    public void ClearLevel() => isClear = true;

    public void AddKillPoint(int killPoint)
    {
        totalKillPoint += killPoint;
        isClear |= totalKillPoint >= WaveData.Goal;
    }
}
