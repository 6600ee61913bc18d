namespace Quorvane.Progression;

/// <summary>Main stage difficulty. General monster growth soon outpaces heroes, so a table sets chapter strengths, interpolated between rows.</summary>
public sealed class ChapterStrengths(IReadOnlyList<ChapterStrength> rows)
{
    private int _chapter = -1;
    private (float Attack, float Hp, float Defence) _factors;

    public ChapterStrength Of(int chapter)
    {
        var nextIndex = 1;
        while (nextIndex < rows.Count - 1 && rows[nextIndex].Key < chapter)
            nextIndex++;
        var (from, to) = (rows[nextIndex - 1], rows[nextIndex]);
        var progress = (float)(chapter - from.Key) / (to.Key - from.Key);
        return new ChapterStrength
        {
            Key = chapter,
            Attack = LerpGeometrically(from.Attack, to.Attack),
            Hp = LerpGeometrically(from.Hp, to.Hp),
            Defence = float.Lerp(from.Defence, to.Defence, progress),
        };

        float LerpGeometrically(float low, float high) => low * MathF.Pow(high / low, progress);
    }

    /// <summary>Scales a monster from the general curve to the chapter's strength.</summary>
    public Dictionary<StatType, BigNumber> Scale(IReadOnlyDictionary<StatType, BigNumber> stats, int chapter)
    {
        if (_chapter != chapter)
            (_chapter, _factors) = (chapter, GetFactors(chapter));
        return new Dictionary<StatType, BigNumber>(stats)
        {
            [StatType.Attack] = stats[StatType.Attack] * _factors.Attack,
            [StatType.Hp] = stats[StatType.Hp] * _factors.Hp,
            [StatType.Defence] = stats[StatType.Defence] * _factors.Defence,
        };
    }

    private (float Attack, float Hp, float Defence) GetFactors(int chapter)
    {
        var (target, generalStats) = (Of(chapter), StatCalculator.CalcMonsterStat(
            MonsterKey.Monster_Footman, CharacterType.Monster_Normal, BattleContents.MainStage, BattleContents.MainStage, chapter, 0));
        return (FactorOf(StatType.Attack, target.Attack), FactorOf(StatType.Hp, target.Hp), FactorOf(StatType.Defence, target.Defence));

        float FactorOf(StatType stat, float value) => generalStats[stat] == 0 ? 1 : value / generalStats[stat].ToFloat();
    }
}
