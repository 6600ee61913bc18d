namespace Quorvane.Progression;

/// <summary>A stat that stones can have, with its base value.</summary>
public sealed record StatInfoData(StatType Stat, BigNumber Value);

/// <summary>The options of spirit stones: which ones a stone gets, and what they are worth.</summary>
public sealed class SpiritStoneStats
{
    /// <summary>Every stone has the table's first options.</summary>
    public const int FixedStatOptionCount = 4;

    public const float MinStatShare = 0.7f;

    private const int MinStatValue = 70;
    private const int MaxStatValue = 100;

    private static readonly int[] MainStatFactors = [2, 4, 8, 16, 32, 96];
    private static readonly string[] UniqueKinds = ["Damage", "Increase", "Speed", "WeaponIncrease"];

    public IReadOnlyList<StatInfoData> OptionStatList { get; } = DataLoader.DataLoad<StatInfoData>("Data/EquipStoneStatTable");

    /// <summary>The options from which better stones get one or two.</summary>
    public IEnumerable<StatInfoData> AdditionalOptions => OptionStatList.Skip(FixedStatOptionCount);

    public static int GetAdditionalOptionCount(Tier tier) => Math.Clamp((int)tier - 2, 0, 2);

    /// <summary>The strength range of the skills that stones lend at a workshop level.</summary>
    public static (float Min, float Max) GetSkillStrength(int workshopLevel)
    {
        var bestTier = (Tier)Array.FindLastIndex(SpiritStoneOdds.GetTierChart(workshopLevel), static chance => chance > 0);
        return (new SpiritStoneUniqueStatSave { Value = MinStatValue }.GetStat(0, Tier.SS),
            new SpiritStoneUniqueStatSave { Value = MaxStatValue }.GetStat(0, bestTier));
    }

    /// <summary>Only the two highest tiers lend a skill.</summary>
    public static SpiritStoneUniqueStatSave? GenerateGemUniqueStat(SkillAttribute attribute, Tier tier) =>
        tier < Tier.SS ? null : new SpiritStoneUniqueStatSave { Skill = DrawUniqueSkill(attribute), Value = DrawValue() };

    public List<SpiritStoneStatSave> GenerateGemStat(Tier tier) =>
    [
        .. OptionStatList.Take(FixedStatOptionCount)
            .Concat(Gambler.GetUniqueRandomItems(AdditionalOptions, GetAdditionalOptionCount(tier)))
            .Select(option => new SpiritStoneStatSave { Type = option.Stat, Value = DrawValue() }),
    ];

    /// <summary>A first stone's options, all at their maximum.</summary>
    public List<SpiritStoneStatSave> GetFirstStats() =>
        [.. OptionStatList.Take(FixedStatOptionCount).Select(option => new SpiritStoneStatSave { Type = option.Stat, Value = MaxStatValue })];

    /// <summary>An option's maximum value at that level and tier.</summary>
    public BigNumber GetEquipStoneMaxStat(int level, Tier tier, StatType stat)
    {
        var isMain = stat is StatType.Attack or StatType.Hp or StatType.Defence or StatType.Penetration;
        if (tier is Tier.SSS && isMain)
            return GetEquipStoneMaxStat(level, Tier.SS, stat) * 1.3f;
        var value = OptionStatList.FirstOrDefault(option => option.Stat == stat)?.Value ?? 0;
        return stat switch
        {
            StatType.Attack or StatType.Hp => value * level * MathF.Pow(1.05f, Math.Min(level / 10, 20)) * MainStatFactors[(int)tier],
            StatType.Defence or StatType.Penetration => value * (1 + level * 0.1f) * ((int)tier + 1),
            _ => value * Math.Min(((int)tier + 1) * 0.2f, 1.2f),
        };
    }

    public SpiritStoneItem CreateItem(SpiritStoneSave record) => new(record, CalcOptionStats(record));

    /// <summary>Sums up the stones' options; with two of an element, the later one counts.</summary>
    public void CalcEquippedStats(IEnumerable<SpiritStoneSave> records, Dictionary<StatType, BigNumber> stats)
    {
        var stonesBySlot = new SortedDictionary<SkillAttribute, SpiritStoneSave>();
        foreach (var record in records)
            stonesBySlot[record.SkillAttribute] = record;
        foreach (var (stat, value) in stonesBySlot.Values.SelectMany(CalcOptionStats))
            stats[stat] = stats.GetValueOrDefault(stat) + value;
    }

    private static int DrawValue() => MinStatValue + Gambler.Gamble(MaxStatValue - MinStatValue + 1);

    private static SkillName DrawUniqueSkill(SkillAttribute attribute) =>
        Enum.Parse<SkillName>($"ES_{attribute}{UniqueKinds[Gambler.Gamble(UniqueKinds.Length)]}");

    private SortedDictionary<StatType, BigNumber> CalcOptionStats(SpiritStoneSave record)
    {
        var stats = new SortedDictionary<StatType, BigNumber>();
        foreach (var stat in record.Stats)
        {
            if (OptionStatList.Any(option => option.Stat == stat.Type))
                stats[stat.Type] = GetEquipStoneMaxStat(record.Level, record.Tier, stat.Type) * Math.Clamp(stat.GetStat(), MinStatShare, 1);
        }
        return stats;
    }
}
