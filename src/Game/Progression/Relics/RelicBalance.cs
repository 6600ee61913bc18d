namespace Quorvane.Progression;

/// <summary>How relics grow.</summary>
public static class RelicBalance
{
    public const int ExpPerStone = 10;
    public const double LevelPowerBase = 1.015;
    public const double TierPowerBase = 1.2;

    /// <summary>From this tier on, each stone also costs a rare one.</summary>
    public const int RareExpStartTier = 10;

    public const int SkillUnlockMinTier = 3;
    public const int SkillUnlockRareCost = 1;
    public const int CooldownTierStep = 3;
    public const float SkillCooldownReductionPerStep = 0.1f;
    public const int PromotionRareReward = 1;

    /// <summary>An awakened skill gains a level with every star, however late it was awakened.</summary>
    public static int GetSkillLevel(int tier) => Math.Max(1, tier - SkillUnlockMinTier + 1);

    public static int GetLevelCap(int maxLevel, int tier) => maxLevel * (1 + tier);

    /// <summary>The experience from the previous level to this one.</summary>
    public static int GetRequiredExp(int baseExp, int expInc, int targetLevel) => baseExp + expInc * (targetLevel - 1);

    /// <summary>Attack and hit points grow faster than everything else.</summary>
    public static BigNumber GetStatValue(RelicStat stat, int level, int tier)
    {
        var steps = Math.Max(1, level) - 1;
        var value = stat.StatBase + (double)steps * stat.StatInc;
        if (stat.StatType is StatType.Attack or StatType.Hp)
            value *= Math.Pow(LevelPowerBase, steps);
        return value * Math.Pow(TierPowerBase, Math.Max(0, tier));
    }

    /// <summary>Every third tier cuts the cooldown by a tenth.</summary>
    public static float GetSkillCooltime(float baseCooltime, int tier) =>
        Math.Max(0, 1 - Math.Max(0, tier) / CooldownTierStep * SkillCooldownReductionPerStep) * baseCooltime;
}
