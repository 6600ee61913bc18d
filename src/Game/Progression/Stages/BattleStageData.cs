namespace Quorvane.Progression;

/// <summary>One chapter of the main stage, or one level of a dungeon.</summary>
public sealed class BattleStageData : StageStrength
{
    /// <summary>In seconds; negative for no limit.</summary>
    public float BattleTime { get; set; }

    /// <summary>What an entry costs; None when free.</summary>
    public CurrencyType BattleCurrency { get; set; } = CurrencyType.None;

    public int BattlePrice { get; set; }
    public BattleWaveData[] WaveDatas { get; set; } = [];
    public int MaxWaveLevel { get; set; }
    public BattleWaveType BattleWaveType { get; set; }
    public StageMonsterData[]? StageMonsterData { get; set; }
    public MonsterKey BossKey { get; set; } = MonsterKey.None;
    public List<MonsterSkillData>? BossSkills { get; set; }

    /// <summary>Skills of every monster of the stage.</summary>
    public List<MonsterSkillData>? ChapterSkills { get; set; }

    /// <summary>Replaces the strength in its challenge, where the original is tuned for new players.</summary>
    public StageStrength? Challenge { get; set; }

    public BattleStageData Clone()
    {
        var copy = (BattleStageData)MemberwiseClone();
        copy.WaveDatas = [.. WaveDatas.Select(wave => wave with { })];
        copy.StageMonsterData = StageMonsterData?.Select(monster => monster with { }).ToArray();
        copy.BossSkills = BossSkills?.ToList();
        copy.ChapterSkills = ChapterSkills?.ToList();
        return copy;
    }
}

/// <summary>How strong a stage's monsters are compared to neighboring chapters.</summary>
public class StageStrength
{
    /// <summary>Multiplies the hit points and attack of all its monsters, to even out easy and hard monster mixes. See ./bench strengths.</summary>
    public float Strength { get; set; } = 1;

    /// <summary>Extra factors for its bosses.</summary>
    public float BossHpFactor { get; set; } = 1;

    public float BossAttackFactor { get; set; } = 1;
}

/// <summary>A monster that may spawn from a certain wave on.</summary>
public sealed record StageMonsterData
{
    public MonsterKey MonsterName { get; init; } = MonsterKey.None;
    public int MonsterAppearLevel { get; init; }
    public float MonsterAppearWeight { get; init; }

    public float WeightIn(int wave) => wave >= MonsterAppearLevel ? MonsterAppearWeight : 0;
}

public sealed record BattleWaveData
{
    public BattleMode Mode { get; init; }
    public SpawnPattern SpawnPattern { get; init; }

    /// <summary>The wave's index, from 0.</summary>
    public int Level { get; init; }

    /// <summary>The kills that clear it; 0 where something else does.</summary>
    public int Goal { get; init; }
}

public enum BattleWaveType
{
    None = 0,
    NormalWave = 1,
    ShortWave = 2,
    EliteWave = 3,
    BossWave = 4,
}

public enum BattleMode
{
    Normal = 0,
    Boss = 1,
    Rush = 2,
    Elite = 3,
}

public enum SpawnPattern
{
    RandomRing = 0,
    DirectionRush = 1,
    Ring = 2,
    Cross4 = 3,
    DelayedRows = 4,
    Spiral = 5,
}
