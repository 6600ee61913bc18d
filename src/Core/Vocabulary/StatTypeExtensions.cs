namespace Quorvane.Core;

public static class StatTypeExtensions
{
    private static readonly HashSet<StatType> PlainNumbers =
    [
        StatType.None, StatType.Attack, StatType.Hp, StatType.MoveSpeed,
        StatType.Projectile_PierceCount, StatType.Projectile_RicochetCount, StatType.SkillRange, StatType.AddSkillLevel,
        StatType.TriggerCount, StatType.Rage_Return, StatType.Max_SkillStack,
        StatType.All_Skill_DoubleAttack, StatType.Weapon_DoubleAttack, StatType.Skill_DoubleAttack,
        StatType.Projectile_BouncingCount, StatType.AttackCount, StatType.HitBlockCount, StatType.Weapon_PierceCount,
        StatType.Weapon_RicochetCount, StatType.SkillCount_Flat, StatType.Projectile_SkillCount_Flat, StatType.Fire_SkillCount,
        StatType.Ice_SkillCount, StatType.Lightning_SkillCount, StatType.Wind_SkillCount, StatType.Light_SkillCount,
        StatType.Dark_SkillCount, StatType.WeaponCount_Flat, StatType.Battle_MaxLevel, StatType.StartLuck,
    ];

    public static string GetStatName(this StatType stat) => Lang.GetStringFromKey($"stat_{stat}");

    /// <summary>The stat's icon itself, not its name.</summary>
    public static Sprite? GetStatImageName(this StatType stat) =>
        stat is StatType.None ? null : ImageUtil.GetSpriteFromAtlas(AtlasType.main, SpriteName(stat));

    public static bool IsPercentageExposeStat(this StatType stat) => !PlainNumbers.Contains(stat) && !IsInSeconds(stat);

    /// <summary>Defense and penetration grow in hundredths of a percent, and many durations are fractions of a second.</summary>
    public static int GetDecimalPlaces(this StatType stat) => stat switch
    {
        StatType.Defence or StatType.Penetration => 2,
        StatType.Rage_WeaponAdd => 1,
        _ when IsInSeconds(stat) => 2,
        _ => stat.IsPercentageExposeStat() ? 1 : 0,
    };

    /// <summary>The unit shown after the value.</summary>
    public static string GetFormat(this StatType stat) =>
        IsInSeconds(stat) ? Lang.K.main_only_second : stat.IsPercentageExposeStat() ? Lang.K.main_only_percent : "";

    /// <summary>What a stored value is multiplied by to be shown.</summary>
    public static int GetStatTypePowerValue(this StatType stat) => stat switch
    {
        StatType.None => 0,
        _ => stat.IsPercentageExposeStat() ? 100 : 1,
    };

    /// <summary>The cap of the stat; 0 when it has none.</summary>
    public static float GetMaxStatValue(this StatType stat) => stat switch
    {
        StatType.Evasion or StatType.Parrying => 0.75f,
        StatType.DamageReduction or StatType.Shield_DamageReduce => 0.95f,
        StatType.Weapon_AttackSpeed or StatType.Skill_AttackSpeed => 2f,
        _ => 0f,
    };

    /// <summary>Whether screens leave the stat out of their lists.</summary>
    public static bool HideShowStat(this StatType stat) =>
        stat is StatType.All_AttackSpeed or >= StatType.Fire_AttributeDamage_Mult and <= StatType.Light_AttributeSpeed_Mult;

    /// <summary>The multiplier that belongs to the stat; <see cref="StatType.None"/> when it has none.</summary>
    public static StatType ConvertBaseEnumToMult(this StatType stat) => StatTypeMappings.BaseToMult.GetValueOrDefault(stat, StatType.None);

    /// <summary>The stat that a multiplier applies to; any other stat is returned as is.</summary>
    public static StatType ConvertMultEnumToBase(this StatType stat) => StatTypeMappings.MultToBase.GetValueOrDefault(stat, stat);

    private static bool IsInSeconds(StatType stat) =>
        stat is StatType.SkillDuration_Flat or StatType.CastTime_Flat or StatType.DamageInterval or StatType.Knockback;

    private static string SpriteName(StatType stat) => stat switch
    {
        StatType.Attack => "Icon_Attack",
        StatType.Hp => "Icon_Hp",
        StatType.Defence => "Icon_Defence",
        StatType.Penetration => "Icon_Penetration",
        StatType.Evasion => "IncreaseEvade_1",
        StatType.SkillDuration_Mult => "IncreaseDuration_1",
        StatType.WeaponCounterAttackChance => "IncreaseCounter_1",
        StatType.SkillCount_Mult or StatType.SkillCount_Flat => $"atlas_main_stat_Projectile_{stat}",
        _ => $"atlas_main_stat_{stat}",
    };

    /// <summary>Stats and their multipliers, matched by name once.</summary>
    private static class StatTypeMappings
    {
        private const string Suffix = "_Mult";

        public static readonly Dictionary<StatType, StatType> BaseToMult =
            Enum.GetValues<StatType>().ToDictionary(stat => stat, FindMult);

        public static readonly Dictionary<StatType, StatType> MultToBase =
            BaseToMult.Where(pair => pair.Value != StatType.None && pair.Value != pair.Key).ToDictionary(pair => pair.Value, pair => pair.Key);

        private static StatType FindMult(StatType stat) => stat.ToString() is var name && name.EndsWith(Suffix, StringComparison.Ordinal)
            ? stat
            : Enum.TryParse<StatType>(name + Suffix, out var mult) ? mult : StatType.None;
    }
}
