namespace Quorvane.Economy;

/// <summary>One number for how strong a fighter is.</summary>
public static partial class StatCalculator
{
    private const float SpeedShare = 0.65f;
    private const float ElementShare = 0.35f;
    private const float DamageShare = 0.5f;
    private const float HpShare = 0.2f;

    private static readonly StatType[] WeaponSpeeds =
        [StatType.Weapon_AttackSpeed, StatType.Sword_Speed_Mult, StatType.Arrow_Speed_Mult, StatType.Shield_Speed_Mult, StatType.Dagger_Speed_Mult];

    private static readonly StatType[] WeaponDamages =
        [StatType.Weapon_Damage_Mult, StatType.Sword_Damage_Mult, StatType.Arrow_Damage_Mult, StatType.Shield_Damage_Mult, StatType.Dagger_Damage_Mult];

    private static readonly StatType[] ElementSpeeds =
    [
        StatType.Fire_AttributeSpeed, StatType.Ice_AttributeSpeed, StatType.Lightning_AttributeSpeed,
        StatType.Wind_AttributeSpeed, StatType.Light_AttributeSpeed, StatType.Dark_AttributeSpeed,
    ];

    private static readonly StatType[] ElementDamages =
    [
        StatType.Fire_AttributeDamage, StatType.Ice_AttributeDamage, StatType.Lightning_AttributeDamage,
        StatType.Wind_AttributeDamage, StatType.Light_AttributeDamage, StatType.Dark_AttributeDamage,
    ];

    public static BigNumber CalcBattlePower(Dictionary<StatType, BigNumber> stats)
    {
        var speed = 1 + Of(StatType.All_AttackSpeed) + Sum(stats, WeaponSpeeds) * SpeedShare
            + Of(StatType.Skill_AttackSpeed) * SpeedShare + Sum(stats, ElementSpeeds) * ElementShare;
        var damage = 1 + Sum(stats, WeaponDamages) * DamageShare
            + Of(StatType.Skill_Damage_Mult) * DamageShare + Sum(stats, ElementDamages) * ElementShare;
        var critical = 1 + Of(StatType.CritChance) * Of(StatType.CritDamage);
        var offense = Of(StatType.Attack) * speed * damage * critical * (1 + Of(StatType.Penetration));
        var defense = Of(StatType.Hp) * HpShare * (1 + Of(StatType.DamageReduction)) * (1 + Of(StatType.Evasion)) * (1 + Of(StatType.Defence));
        return offense + defense;

        BigNumber Of(StatType type) => GetStatInDic(stats, type);
    }

    private static BigNumber Sum(Dictionary<StatType, BigNumber> stats, StatType[] types)
    {
        BigNumber sum = 0;
        foreach (var type in types)
            sum += GetStatInDic(stats, type);
        return sum;
    }
}
