namespace Quorvane.Core;

public static class AbilityTypeExtensions
{
    public static string GetAbilityName(this AbilityType ability) => Lang.GetStringFromKey($"AbilityType_{ability}");

    public static Sprite? GetImage(this AbilityType ability) => ability.GetStatType() is var stat and not StatType.None
        ? stat.GetStatImageName()
        : ImageUtil.GetSpriteFromAtlas(AtlasType.main, $"atlas_main_icon_{ability}");

    /// <summary>The stat that the ability feeds; <see cref="StatType.None"/> for abilities outside battle.</summary>
    public static StatType GetStatType(this AbilityType ability) => ability switch
    {
        AbilityType.SwordDamage => StatType.Sword_Damage_Mult,
        AbilityType.DaggerDamage => StatType.Dagger_Damage_Mult,
        AbilityType.ShieldDamage => StatType.Shield_Damage_Mult,
        AbilityType.ArrowDamage => StatType.Arrow_Damage_Mult,
        AbilityType.FireAttributeDamage => StatType.Fire_AttributeDamage,
        AbilityType.IceAttributeDamage => StatType.Ice_AttributeDamage,
        AbilityType.LightningAttributeDamage => StatType.Lightning_AttributeDamage,
        AbilityType.WindAttributeDamage => StatType.Wind_AttributeDamage,
        AbilityType.DarkAttributeDamage => StatType.Dark_AttributeDamage,
        AbilityType.LightAttributeDamage => StatType.Light_AttributeDamage,
        AbilityType.Attack => StatType.Attack_Mult,
        AbilityType.Hp => StatType.Hp_Mult,
        AbilityType.WeaponAttackSpeed => StatType.Weapon_AttackSpeed,
        AbilityType.CritChance => StatType.CritChance,
        AbilityType.SkillDuration => StatType.SkillDuration_Mult,
        AbilityType.Evasion => StatType.Evasion,
        AbilityType.WeaponCounterAttackChance => StatType.WeaponCounterAttackChance,
        _ => StatType.None,
    };

    public static bool IsPercentValue(this AbilityType ability) => ability is
        AbilityType.EnergyRecovery or AbilityType.BattleExp or AbilityType.BattleLuckyCoin or AbilityType.MineTileReward
        or AbilityType.IdleReward or >= AbilityType.DungeonReward;
}
