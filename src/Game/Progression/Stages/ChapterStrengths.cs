namespace Quorvane.Progression;

/// <summary>Main stage difficulty. General monster growth soon outpaces heroes, so a table sets chapter strengths, interpolated between rows.</summary>
public sealed class ChapterStrengths(IReadOnlyList<ChapterStrength> rows)
{
    private int _chapter = -1;
    private (float Attack, float Hp, float Defence) _shares;

    public ChapterStrength Of(int chapter)
    {
        var next = 1;
        while (next < rows.Count - 1 && rows[next].Key < chapter)
            next++;
        var (from, to) = (rows[next - 1], rows[next]);
        var way = (float)(chapter - from.Key) / (to.Key - from.Key);
        return new ChapterStrength
        {
            Key = chapter,
            Attack = Rise(from.Attack, to.Attack),
            Hp = Rise(from.Hp, to.Hp),
            Defence = float.Lerp(from.Defence, to.Defence, way),
        };

        float Rise(float low, float high) => low * MathF.Pow(high / low, way);
    }

    /// <summary>Scales a monster from the general curve to the chapter's strength.</summary>
    public Dictionary<StatType, BigNumber> Fit(IReadOnlyDictionary<StatType, BigNumber> monster, int chapter)
    {
        if (_chapter != chapter)
            (_chapter, _shares) = (chapter, GetShares(chapter));
        return new Dictionary<StatType, BigNumber>(monster)
        {
            [StatType.Attack] = monster[StatType.Attack] * _shares.Attack,
            [StatType.Hp] = monster[StatType.Hp] * _shares.Hp,
            [StatType.Defence] = monster[StatType.Defence] * _shares.Defence,
        };
    }

    private (float Attack, float Hp, float Defence) GetShares(int chapter)
    {
        var (wanted, given) = (Of(chapter), StatCalculator.CalcMonsterStat(
            MonsterKey.Monster_Footman, CharacterType.Monster_Normal, BattleContents.MainStage, BattleContents.MainStage, chapter, 0));
        return (ShareOf(StatType.Attack, wanted.Attack), ShareOf(StatType.Hp, wanted.Hp), ShareOf(StatType.Defence, wanted.Defence));

        float ShareOf(StatType stat, float value) => given[stat] == 0 ? 1 : value / given[stat].ToFloat();
    }
}
