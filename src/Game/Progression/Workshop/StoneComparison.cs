namespace Quorvane.Progression;

/// <summary>Compares a stone with the worn one. Computed once, as battle power is expensive.</summary>
internal sealed class StoneComparison(SpiritStoneManager stones, SkillManager skills, SpiritStoneItem stone)
{
    public SpiritStoneItem Stone { get; } = stone;

    /// <summary>What the stone would replace; null for an empty slot and for the worn stone itself.</summary>
    public SpiritStoneItem? Worn { get; } = stone.IsEquipped ? null : stones.GetEquippedStone(stone.EquipSlotType);

    public BigNumber PowerGain { get; } = stone.IsEquipped ? 0 : stones.GetPower(stone).ToBigInt(isRound: true);

    public IReadOnlyList<Line> Lines { get; } = LinesOf(stones, stone);

    public IReadOnlyList<Skill> Skills { get; } = [.. SkillsOf(skills, stone, stone.IsEquipped ? stone : stones.GetEquippedStone(stone.EquipSlotType))];

    /// <summary>The stone's own skill, then the one that would be lost with the worn stone.</summary>
    private static IEnumerable<Skill> SkillsOf(SkillManager skills, SpiritStoneItem stone, SpiritStoneItem? worn)
    {
        var isSameSkill = stone.UniqueStat?.Skill == worn?.UniqueStat?.Skill;
        if (stone.UniqueStat is { } ownStat && skills.GetSkill(ownStat.Skill) is { } skill)
            yield return new Skill(ownStat.Skill.GetSkillName(), skill.GetSkillDescription(stone.UniqueLevel, stone.UniqueValue),
                Strength(skill, stone.UniqueValue - (isSameSkill ? worn!.UniqueValue : 0)));
        if (!isSameSkill && worn?.UniqueStat is { } wornStat && skills.GetSkill(wornStat.Skill) is { } lostSkill)
            yield return new Skill(wornStat.Skill.GetSkillName(), "", Strength(lostSkill, -worn.UniqueValue));

        static float Strength(SkillData skill, float value) => skill.GetSkillBaseStat(skill.Stats.FirstOrDefault(), value);
    }

    /// <summary>The stone's own stats, then those that would be lost with the worn one.</summary>
    private static List<Line> LinesOf(SpiritStoneManager stones, SpiritStoneItem stone)
    {
        var wornStats = stone.IsEquipped ? stone.OptionStats : stones.GetEquippedStone(stone.EquipSlotType)?.OptionStats;
        var lostStats = wornStats?.Keys.Where(stat => !stone.OptionStats.ContainsKey(stat)) ?? [];
        return [.. stone.OptionStats.Keys.Concat(lostStats).Select(stat =>
        {
            var value = stone.OptionStats.GetValueOrDefault(stat);
            var maxValue = stones.Stats.GetEquipStoneMaxStat(stone.Level, stone.Tier, stat);
            return new Line(
                stat,
                value == 0 ? "" : StatCategory.FormatValue(stat, value),
                value == 0 ? "" : $"({StatCategory.FormatValue(stat, maxValue * SpiritStoneStats.MinStatShare)}~{StatCategory.FormatValue(stat, maxValue)})",
                StatCategory.GetVisibleValue(stat, value - (wornStats?.GetValueOrDefault(stat) ?? 0)));
        })];
    }

    /// <param name="Range">The stat's possible range.</param>
    /// <param name="Change">Relative to the worn stone.</param>
    public sealed record Line(StatType Stat, string Value, string Range, BigNumber Change);

    /// <param name="Change">The difference from the worn stone's skill, as a share.</param>
    public sealed record Skill(string Name, string Description, float Change);
}
