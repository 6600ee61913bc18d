namespace Quorvane.Economy;

/// <summary>One kind of equipment. Its tier stats are indexed by tier; a piece has those of its own tier and all below.</summary>
public sealed record EquipmentData(
    EquipmentKey Key,
    EquipmentType EquipmentType,
    Tier StartTier,
    StatType BaseStatType1,
    float BaseStat1,
    StatType BaseStatType2,
    float BaseStat2,
    EquipmentTierStat[] TierStats)
{
    /// <summary>The generic merge ingredient of one slot, which has no stats.</summary>
    public static EquipmentData CreatePromotion(EquipmentKey key, Tier tier) =>
        new(key.GetPromotionInEquipmentKey(), key.GetEquipmentType(), tier, StatType.None, 0, StatType.None, 0, []);
}

/// <summary>What a tier adds: a stat, or a skill that the hero takes into battle.</summary>
public sealed record EquipmentTierStat(StatType Stat = StatType.None, float Value = 0, SkillName SkillName = SkillName.None)
{
    public bool IsEmpty => SkillName is SkillName.None && Stat is StatType.None;

    public string GetStatDescription() => Stat is StatType.None
        ? ""
        : $"{Stat.GetStatName()} +{((BigNumber)(Value * Stat.GetStatTypePowerValue())).GetUnitString(2)}{Stat.GetFormat()}";
}

/// <summary>How much each level up to <paramref name="Level"/> adds, as a share of the piece's start value.</summary>
public sealed record EquipmentStatTable(int Level, float Stat);
