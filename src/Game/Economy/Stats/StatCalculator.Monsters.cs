namespace Quorvane.Economy;

/// <summary>Monster strength by chapter, wave and rank.</summary>
public static partial class StatCalculator
{
    private const float AttackGrowthCut = 0.04f;
    private const float LateGrowthExponent = 1.15f;

    /// <summary>Growth factor per level, for levels up to the given one.</summary>
    private static readonly (int Level, float Growth)[] Growth =
    [
        (1, 2f), (2, 1.5f), (3, 2f), (4, 2f), (10, 1.5f), (15, 1.4f), (20, 1.3f), (30, 1.25f), (40, 1.2f), (50, 1.15f), (60, 1.15f),
    ];

    /// <summary>Health factors that ease levels 2 to 9; 1 from level 10 on.</summary>
    private static readonly float[] EarlyHpFactors = [0, 0, 0.2f, 0.2f, 0.35f, 0.5f, 0.6f, 0.7f, 0.8f, 0.9f];

    public static float GetChapterStat(int chapter, bool isAttackMult) => GetChapterMultiplier(chapter, isAttackMult);

    /// <summary>Interpolates the curve between every fifth level.</summary>
    public static float GetChapterMultiplier(int level, bool isAttackMult)
    {
        if (level <= 4)
            return GetOriginalChapterMultiplier(level, isAttackMult);
        var lowLevel = (level - 4) / 5 * 5 + 4;
        var lowLog = MathF.Log(GetOriginalChapterMultiplier(lowLevel, isAttackMult));
        var highLog = MathF.Log(GetOriginalChapterMultiplier(lowLevel + 5, isAttackMult));
        return MathF.Exp(lowLog + MathF.Pow((level - lowLevel) / 5f, 1.6f) * (highLog - lowLog));
    }

    public static float GetOriginalChapterMultiplier(int level, bool isAttackMult)
    {
        var result = 1f;
        var coveredLevel = 0;
        foreach (var (endLevel, growth) in Growth)
        {
            if (level <= coveredLevel)
                return result;
            result *= MathF.Pow(isAttackMult ? growth - AttackGrowthCut : growth, Math.Min(level, endLevel) - coveredLevel);
            coveredLevel = endLevel;
        }
        return level > coveredLevel ? result * MathF.Pow(level - coveredLevel, LateGrowthExponent) : result;
    }

    /// <summary>The stats of a monster that spawns now.</summary>
    /// <param name="contents">Selects the growth rules.</param>
    /// <param name="originContent">The battle itself, which may use another content's growth rules.</param>
    /// <param name="subLevel">The wave.</param>
    public static Dictionary<StatType, BigNumber> CalcMonsterStat(MonsterKey key, CharacterType type, BattleContents contents,
        BattleContents originContent, int level, int subLevel)
    {
        var convertedLevel = ContentLevels.GetConvertContentsLevel(contents, level);
        if (level == 0)
            convertedLevel = Math.Max(convertedLevel - 2, 0);
        switch (contents)
        {
            case BattleContents.IdleStage or BattleContents.MainStage or BattleContents.TrainingRoom:
                return ApplyGrowth(CopyBaseStats(key), type, originContent, level, subLevel);
            case BattleContents.Relic:
                return ApplyGrowth(CopyBaseStats(key), type, contents, convertedLevel, subLevel);
        }
        if (Dungeon.Of(contents).Growth is not { } growth)
            return CopyBaseStats(key);
        var stats = ApplyGrowth(CopyBaseStats(key), type, contents, convertedLevel, growth.FixedWave ?? subLevel);
        Scale(stats, MathF.Pow(growth.WaveFactors.Attack, subLevel), StatType.Attack, StatType.Defence, StatType.Penetration);
        Scale(stats, MathF.Pow(growth.WaveFactors.Hp, subLevel), StatType.Hp);
        return stats;
    }

    private static Dictionary<StatType, BigNumber> CopyBaseStats(MonsterKey key) =>
        Main.Instance.Get<MonsterManager>().MonsterStatDic.TryGetValue(key, out var stats)
            ? new(stats)
            : throw new KeyNotFoundException($"{key} has no row in Data/Monster.");

    private static Dictionary<StatType, BigNumber> ApplyGrowth(
        Dictionary<StatType, BigNumber> stats, CharacterType type, BattleContents origin, int level, int wave)
    {
        Scale(stats, GetChapterStat(level, isAttackMult: true), StatType.Attack);
        var hp = stats[StatType.Hp];
        stats[StatType.Hp] = hp * GetWaveFactor(origin, level, wave) * GetChapterStat(level, isAttackMult: false) + hp * level;
        stats[StatType.Defence] = stats[StatType.Defence] * level * MathF.Pow(1.04f, level) * 3;
        stats[StatType.Penetration] *= level;
        stats[StatType.CritDamage] = 0.5f;
        if (origin == BattleContents.MainStage)
        {
            Scale(stats, GetEarlyHpFactor(level, wave), StatType.Hp);
            Scale(stats, Math.Min(0.02f * level + 0.4f, 1f), StatType.Attack);
        }
        var (attack, health) = GetRankFactors(type, origin, level);
        Scale(stats, attack, StatType.Attack);
        Scale(stats, health, StatType.Hp);
        return stats;
    }

    private static float GetWaveFactor(BattleContents origin, int level, int wave)
    {
        var growth = origin is BattleContents.MainStage or BattleContents.ChallengeMainStage
            ? MathF.Pow(1.1f + 0.25211334f * Math.Clamp(level / 49f, 0, 1), wave / 3)
            : MathF.Pow(1.04f, wave);
        return (growth - 1 + 0.1f) * wave + 1;
    }

    private static float GetEarlyHpFactor(int level, int wave) => level switch
    {
        <= 0 => wave >= 5 ? 1.7f : 1,
        1 => wave < 10 ? 0.3f : 0.7f,
        _ => level < EarlyHpFactors.Length ? EarlyHpFactors[level] : 1,
    };

    private static (float Attack, float Hp) GetRankFactors(CharacterType type, BattleContents origin, int level) => type switch
    {
        CharacterType.Monster_Boss when origin == BattleContents.MainStage && level >= 10 =>
            (Math.Min(3 + 0.1f * (level - 9), 5), Math.Min(level + 31, 60)),
        CharacterType.Monster_Boss => (3, origin == BattleContents.MainStage && level == 2 ? 32 : 40),
        CharacterType.Monster_SuperElite => (2, 20),
        CharacterType.Monster_Elite => (1.5f, 10),
        _ => (1, 1),
    };

    private static void Scale(Dictionary<StatType, BigNumber> stats, float factor, params ReadOnlySpan<StatType> types)
    {
        foreach (var type in types)
            stats[type] *= factor;
    }
}
