namespace Quorvane.Skills;

/// <summary>The stats that belong to one element.</summary>
public sealed record ElementStats(
    StatType Count, StatType Damage, StatType Speed, StatType MultistrikeChance, StatType EnchantWeapon)
{
    private static readonly ElementStats[] All =
    [
        new(StatType.Fire_SkillCount, StatType.Fire_AttributeDamage, StatType.Fire_AttributeSpeed,
            StatType.Fire_MultistrikeChance, StatType.EnchantWeapon_Fire),
        new(StatType.Ice_SkillCount, StatType.Ice_AttributeDamage, StatType.Ice_AttributeSpeed,
            StatType.Ice_MultistrikeChance, StatType.EnchantWeapon_Ice),
        new(StatType.Lightning_SkillCount, StatType.Lightning_AttributeDamage, StatType.Lightning_AttributeSpeed,
            StatType.Lightning_MultistrikeChance, StatType.EnchantWeapon_Lightning),
        new(StatType.Wind_SkillCount, StatType.Wind_AttributeDamage, StatType.Wind_AttributeSpeed,
            StatType.Wind_MultistrikeChance, StatType.EnchantWeapon_Wind),
        new(StatType.Light_SkillCount, StatType.Light_AttributeDamage, StatType.Light_AttributeSpeed,
            StatType.Light_MultistrikeChance, StatType.EnchantWeapon_Light),
        new(StatType.Dark_SkillCount, StatType.Dark_AttributeDamage, StatType.Dark_AttributeSpeed,
            StatType.Dark_MultistrikeChance, StatType.EnchantWeapon_Dark),
    ];

    /// <summary>Null for a skill without an element.</summary>
    public static ElementStats? Of(SkillAttribute element) => (uint)element < All.Length ? All[(int)element] : null;
}

/// <summary>The stats that belong to one of the four weapons.</summary>
public sealed record WeaponStats(StatType Damage, StatType Speed)
{
    private static readonly WeaponStats Sword = new(StatType.Sword_Damage_Mult, StatType.Sword_Speed_Mult);
    private static readonly WeaponStats Arrow = new(StatType.Arrow_Damage_Mult, StatType.Arrow_Speed_Mult);
    private static readonly WeaponStats Shield = new(StatType.Shield_Damage_Mult, StatType.Shield_Speed_Mult);
    private static readonly WeaponStats Dagger = new(StatType.Dagger_Damage_Mult, StatType.Dagger_Speed_Mult);

    public static WeaponStats? Of(SkillName skill) => skill switch
    {
        SkillName.Sword => Sword,
        SkillName.Arrow => Arrow,
        SkillName.Shield => Shield,
        SkillName.Dagger => Dagger,
        _ => null,
    };
}
