namespace Quorvane.Core;

/// <summary>Buffs, debuffs and other effects on a fighter. Skills can share one; each effect also names its skill.</summary>
public enum SkillEffectName
{
    NONE = -1,
    Buff_DamageUp = 0, Buff_SkillDamageUp, Buff_WeaponDamageUp, Buff_AtkSpdUp, Buff_Charge, Buff_AvatarofVengeance,
    Buff_SoMuchFun, Buff_Composure, Buff_Passion, Buff_VitalitySurge,
    Buff_EQ_CritDamageUp = 10, Buff_EQ_MultiStrike, Buff_EQ_HitCounterAttackChance, Buff_EQ_Revive,
    Buff_EQ_MoriboundDamageReduce, Buff_EQ_WaveSkillSpeed, Buff_EQ_WaveWeaponSpeed, Buff_Adrenaline_Stack,
    Buff_Adrenaline, Buff_ElectricCharge,
    Buff_Invincible = 20, Buff_Bard, Buff_Ghost, Buff_Sadism, Buff_Stealth, Buff_WindStep, Buff_Pile, Buff_DarkSeed,
    Buff_CounterStance, Buff_UnDying,
    Buff_HitBerserk = 30, Buff_EnchantWeapon_Dark, Buff_AD_Attack, Buff_AD_Speed, Buff_AD_Slow, Buff_MagicOverload,
    Buff_WindOfRenewal, Debuff_Stun, Debuff_Freeze, Debuff_Knockback,
    Debuff_Airborne = 40, Debuff_Root, Debuff_IceSlow, Debuff_CurseOfExplosion, Debuff_ArmorBreak, Debuff_Burn,
    Debuff_Chill, Debuff_Disarm, Debuff_Blind, Debuff_Abyss,
    Debuff_Electrocute = 50, Debuff_StunGun, Debuff_Bleed, Debuff_MarkOfLight, Debuff_MarkOfLightning,
    Debuff_Shadowbrand, Debuff_ExplosiveBeam, Debuff_IceLight, Debuff_Swamp, Debuff_ShieldPierce_Defence,
    Debuff_AD_Slow = 60, Debuff_CurseDot, Debuff_Pull, Debuff_Bow_Slow, Debuff_DualistCrown, Effect_ShieldEvolve,
    Effect_Revive, Effect_FireExplosionStack, Effect_ThunderboltStack, Debuff_Hourglass,
}
