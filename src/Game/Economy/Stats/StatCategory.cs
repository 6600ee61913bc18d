namespace Quorvane.Economy;

/// <summary>The order and heading (one of four) of each stat in stat lists.</summary>
public static class StatCategory
{
    public const int Count = 4;

    private const int OtherCategory = Count - 1;

    /// <summary>Percentages below this show two decimals: upgrades can be that small.</summary>
    private const int SmallPercentage = 10;

    private static readonly StatType[][] Groups =
    [
        [StatType.Attack, StatType.Hp, StatType.Defence, StatType.Penetration, StatType.SkillRange, StatType.MoveSpeed],
        [
            StatType.Attack_Mult, StatType.Penetration_Mult, StatType.Weapon_Damage_Mult, StatType.Skill_Damage_Mult,
            StatType.CritChance, StatType.CritDamage, StatType.SuperCritical_Chance, StatType.Weapon_AttackSpeed,
            StatType.Skill_AttackSpeed, StatType.SkillCount_Flat, StatType.Projectile_PierceCount, StatType.Projectile_PierceChance,
            StatType.Projectile_RicochetCount, StatType.Projectile_RicochetChance,
            StatType.Sword_Damage_Mult, StatType.Arrow_Damage_Mult, StatType.Shield_Damage_Mult, StatType.Dagger_Damage_Mult,
            StatType.Sword_Speed_Mult, StatType.Arrow_Speed_Mult, StatType.Shield_Speed_Mult, StatType.Dagger_Speed_Mult,
            StatType.Fire_AttributeDamage, StatType.Fire_AttributeSpeed, StatType.Ice_AttributeDamage, StatType.Ice_AttributeSpeed,
            StatType.Lightning_AttributeDamage, StatType.Lightning_AttributeSpeed, StatType.Wind_AttributeDamage, StatType.Wind_AttributeSpeed,
            StatType.Light_AttributeDamage, StatType.Light_AttributeSpeed, StatType.Dark_AttributeDamage, StatType.Dark_AttributeSpeed,
            StatType.Weapon_MultistrikeChance, StatType.Skill_MultistrikeChance, StatType.Fire_MultistrikeChance,
            StatType.Ice_MultistrikeChance, StatType.Lightning_MultistrikeChance, StatType.Wind_MultistrikeChance,
            StatType.Light_MultistrikeChance, StatType.Dark_MultistrikeChance, StatType.AddDamage_Normal, StatType.AddDamage_Boss,
            StatType.WeaponCounterAttackDamage, StatType.Luck_Damage, StatType.Ult_DamageUp,
        ],
        [
            StatType.Hp_Mult, StatType.Defence_Mult, StatType.DamageReduction, StatType.Physics_Resist, StatType.Elemental_Resist,
            StatType.Fire_AttributeResist, StatType.Ice_AttributeResist, StatType.Lightning_AttributeResist, StatType.Wind_AttributeResist,
            StatType.Light_AttributeResist, StatType.Dark_AttributeResist, StatType.ResistCC, StatType.Evasion, StatType.HitBlockCount,
            StatType.Parrying,
        ],
    ];

    private static readonly Dictionary<StatType, (int Category, int Order)> Positions = Groups
        .SelectMany((group, category) => group.Select(stat => (stat, category)))
        .Select((entry, order) => (entry.stat, Position: (entry.category, order)))
        .ToDictionary(entry => entry.stat, entry => entry.Position);

    /// <summary>Maps a content-specific multiplier to the common one.</summary>
    public static StatType Resolve(StatType stat) => !ContentStatMap.Map.TryGetValue(stat, out var multiplied) ? stat
        : multiplied.ConvertBaseEnumToMult() is var common and not StatType.None ? common : multiplied;

    public static int GetIndex(StatType stat) => Positions.TryGetValue(Resolve(stat), out var position) ? position.Category : OtherCategory;

    public static long GetOrder(StatType stat) => Positions.TryGetValue(Resolve(stat), out var position)
        ? position.Order * 2 + (ContentStatMap.IsContentMult(stat) ? 1 : 0)
        : long.MaxValue;

    public static List<KeyValuePair<StatType, BigNumber>> Order(IEnumerable<KeyValuePair<StatType, BigNumber>> source) =>
        [.. source.OrderBy(entry => GetOrder(entry.Key))];

    /// <summary>By heading; empty headings are omitted.</summary>
    public static Dictionary<int, List<KeyValuePair<StatType, BigNumber>>> Group(IEnumerable<KeyValuePair<StatType, BigNumber>> stats) =>
        stats.GroupBy(entry => GetIndex(entry.Key)).ToDictionary(group => group.Key, group => group.ToList());

    public static string FormatValue(StatType stat, BigNumber value)
    {
        var isPercentage = stat.IsPercentageExposeStat();
        var displayed = isPercentage ? value * 100 : value;
        return displayed.GetUnitString(isPercentage && BigNumber.Abs(displayed) < SmallPercentage ? 2 : stat.GetDecimalPlaces()) + stat.GetFormat();
    }

    /// <summary>The value, or 0 if it would be displayed as 0.</summary>
    public static BigNumber GetVisibleValue(StatType stat, BigNumber value) => FormatValue(stat, value) == FormatValue(stat, 0) ? 0 : value;
}
