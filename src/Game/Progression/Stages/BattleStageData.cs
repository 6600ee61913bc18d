namespace Quorvane.Progression;

/// <summary>One chapter of the main stage, or one level of a dungeon.</summary>
public sealed class BattleStageData : StageStrength
{
    /// <summary>Seconds; below 0 there is no limit.</summary>
    public float BattleTime { get; set; }

    /// <summary>What an entry costs; none when it is free.</summary>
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

    /// <summary>What its challenge takes instead of its own strength, where that is made for newcomers.</summary>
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

/// <summary>How strong the monsters of a stage are beside those of the chapters around it.</summary>
public class StageStrength
{
    /// <summary>
    /// What the hit points and the attack of all its monsters are multiplied with, so that chapters with an easy mix are no
    /// holidays and those with a hard one no walls. See ./bench strengths.
    /// </summary>
    public float Strength { get; set; } = 1;

    /// <summary>The same for its bosses, on top.</summary>
    public float BossHp { get; set; } = 1;

    public float BossAttack { get; set; } = 1;
}

/// <summary>A monster that a stage may spawn from a wave on.</summary>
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

    /// <summary>Its place among the waves, from 0.</summary>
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
