namespace Quorvane.Economy;

/// <summary>Everything a piece's stats depend on besides its kind.</summary>
/// <param name="ResonanceLevel">The lowest level of a full set.</param>
/// <param name="TypeMult">What artifacts add to this type of equipment.</param>
public readonly record struct EquipmentStatContext(int Level, int Ascension, Tier Tier, int Grade, int ResonanceLevel = 0, float TypeMult = 0);

/// <summary>Calculates equipment stats. Keep the single precision: doubles would round some of the displayed numbers differently.</summary>
public sealed class EquipmentStats
{
    private const float ResonanceValue = 0.005f;
    private const float DefPenTierBase = 1.5f;
    private const float SuperiorLevelGrowthMultiplier = 1.5f;
    private const float SuperiorAscensionGrowthMultiplier = 3f;
    private const float SuperiorDefPenBaseBonus = 0.1f;
    private const float SuperiorDefPenBonusPerAscension = 0.02f;

    private readonly List<EquipmentStatTable> _growth = DataLoader.DataLoad<EquipmentStatTable>("Data/EquipmentBasicStatTable");

    public static Dictionary<StatType, BigNumber> Calculate(EquipmentData kind, EquipmentStatContext context)
    {
        var stats = new Dictionary<StatType, BigNumber>();
        if (kind.Key.IsPromotion() || context.Tier is Tier.None)
            return stats;
        Add(kind.BaseStatType1, CalculateBaseStat(kind, kind.BaseStatType1, context));
        Add(kind.BaseStatType2, CalculateBaseStat(kind, kind.BaseStatType2, context));
        foreach (var tierStat in kind.TierStats.Take((int)context.Tier + 1))
            Add(tierStat.Stat, tierStat.Value);
        return stats;

        void Add(StatType stat, float value)
        {
            if (stat is not StatType.None && value != 0)
                stats[stat] = stats.GetValueOrDefault(stat) + value;
        }
    }

    /// <summary>The bonus a full set at that level gives every piece, as a fraction.</summary>
    public static float GetResonanceStat(int level) => level * ResonanceValue;

    /// <summary>One of the two stats that grow with the piece.</summary>
    public static float CalculateBaseStat(EquipmentData kind, StatType stat, EquipmentStatContext context)
    {
        var baseStat = stat == kind.BaseStatType1 ? kind.BaseStat1 : kind.BaseStat2;
        var isSuperior = kind.Key.IsSuperior();
        var startValue = (TierMultiplier(context.Tier, context.Grade) + 1) * baseStat;
        var value = stat switch
        {
            StatType.None => 0,
            StatType.Defence or StatType.Penetration => CalcDefPenStat(baseStat, context, isSuperior),
            StatType.Attack or StatType.Hp when isSuperior =>
                CalcBasicStat(MathF.Round(startValue), context, SuperiorLevelGrowthMultiplier, SuperiorAscensionGrowthMultiplier),
            StatType.Attack or StatType.Hp => CalcBasicStat(MathF.Round(startValue), context, 1, 1),
            _ => CalcBasicStat(startValue, context, 1, 1),
        };
        return (context.TypeMult + 1) * (value * (GetResonanceStat(context.ResonanceLevel) + 1));
    }

    private static float CalcDefPenStat(float baseStat, EquipmentStatContext context, bool isSuperior)
    {
        var gradeProgress = context.Grade / (context.Tier.GetMaxGrade() + 1f);
        var value = context.Level * baseStat * MathF.Pow(DefPenTierBase, (int)context.Tier + gradeProgress);
        return isSuperior ? value * (1 + SuperiorDefPenBaseBonus + SuperiorDefPenBonusPerAscension * context.Ascension) : value;
    }

    private static float TierMultiplier(Tier tier, int grade) => (tier, grade) switch
    {
        (Tier.C, _) => 0.5f,
        (Tier.B, _) => 1,
        (Tier.A, 1 or 2) => 1.5f + 0.5f * grade,
        (Tier.A, _) => 1.5f,
        (Tier.S, 1 or 2) => 4 + 0.5f * grade,
        (Tier.S, _) => 4,
        (Tier.SS, 1 or 2) => 8 + grade,
        (Tier.SS, 3) => 12,
        (Tier.SS, _) => 8,
        (Tier.SSS, _) => 12,
        _ => 0,
    };

    /// <summary>Each growth row covers the levels up to its own, and the ascensions that unlock them.</summary>
    private static float CalcBasicStat(float startValue, EquipmentStatContext context, float levelGrowthMult, float ascensionGrowthMult)
    {
        var (value, level, ascension) = (startValue, 0, 0);
        foreach (var row in Session.State<EquipmentStats>()._growth)
        {
            var nextLevel = Math.Min(row.Level, context.Level);
            var nextAscension = Math.Min(row.Level / 10 - 1, context.Ascension);
            value += ((nextLevel - level) * levelGrowthMult + (nextAscension - ascension) * ascensionGrowthMult) * (row.Stat * startValue);
            (level, ascension) = (nextLevel, nextAscension);
            if (level + ascension >= context.Level + context.Ascension)
                break;
        }
        return value;
    }
}
