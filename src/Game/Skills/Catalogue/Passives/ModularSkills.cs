/*
 * Gives each upgrade of a skill its own type. Every class here is empty and takes its whole
 * behaviour from Passive_SubSkill, so a change to that base reaches all of them, and also the
 * fire, ice, lightning and wind gifts of the rings and amulets.
 */
namespace Quorvane;

// Upgrades of one skill; the same one can be owned for several skills.

public sealed class MOD_Damage_0 : Passive_SubSkill;
public sealed class MOD_Damage_1 : Passive_SubSkill;
public sealed class MOD_Damage_2 : Passive_SubSkill;
public sealed class MOD_Damage_3 : Passive_SubSkill;
public sealed class MOD_Damage_4 : Passive_SubSkill;

/// <summary>
/// MOD_Crit and MOD_CritDMG are separate families, and neither derives from the other.
/// </summary>
public sealed class MOD_Crit_0 : Passive_SubSkill;
public sealed class MOD_Crit_1 : Passive_SubSkill;
public sealed class MOD_Crit_2 : Passive_SubSkill;
public sealed class MOD_Crit_3 : Passive_SubSkill;
public sealed class MOD_Crit_4 : Passive_SubSkill;

public sealed class MOD_CritDMG_0 : Passive_SubSkill;
public sealed class MOD_CritDMG_1 : Passive_SubSkill;
public sealed class MOD_CritDMG_2 : Passive_SubSkill;
public sealed class MOD_CritDMG_3 : Passive_SubSkill;
public sealed class MOD_CritDMG_4 : Passive_SubSkill;

public sealed class MOD_SizeDMG_0 : Passive_SubSkill;
public sealed class MOD_SizeDMG_1 : Passive_SubSkill;
public sealed class MOD_SizeDMG_2 : Passive_SubSkill;
public sealed class MOD_SizeDMG_3 : Passive_SubSkill;
public sealed class MOD_SizeDMG_4 : Passive_SubSkill;

/// <summary>
/// Easily confused with two neighbours: MOD_SpdDMG, MOD_SpeedDMG and MOD_Spd are three different
/// families, each numbered from 0 to 4.
/// </summary>
public sealed class MOD_SpdDMG_0 : Passive_SubSkill;
public sealed class MOD_SpdDMG_1 : Passive_SubSkill;
public sealed class MOD_SpdDMG_2 : Passive_SubSkill;
public sealed class MOD_SpdDMG_3 : Passive_SubSkill;
public sealed class MOD_SpdDMG_4 : Passive_SubSkill;

public sealed class MOD_SpeedDMG_0 : Passive_SubSkill;
public sealed class MOD_SpeedDMG_1 : Passive_SubSkill;
public sealed class MOD_SpeedDMG_2 : Passive_SubSkill;
public sealed class MOD_SpeedDMG_3 : Passive_SubSkill;
public sealed class MOD_SpeedDMG_4 : Passive_SubSkill;

public sealed class MOD_DurationDMG_0 : Passive_SubSkill;
public sealed class MOD_DurationDMG_1 : Passive_SubSkill;
public sealed class MOD_DurationDMG_2 : Passive_SubSkill;
public sealed class MOD_DurationDMG_3 : Passive_SubSkill;
public sealed class MOD_DurationDMG_4 : Passive_SubSkill;

/// <summary>
/// This family ends at 2, as do MOD_AddProj, MOD_Piercing and MOD_Ricochet; code that builds names
/// from a number must not count on 4.
/// </summary>
public sealed class MOD_RangeDMG_0 : Passive_SubSkill;
public sealed class MOD_RangeDMG_1 : Passive_SubSkill;
public sealed class MOD_RangeDMG_2 : Passive_SubSkill;

public sealed class MOD_Spd_0 : Passive_SubSkill;
public sealed class MOD_Spd_1 : Passive_SubSkill;
public sealed class MOD_Spd_2 : Passive_SubSkill;
public sealed class MOD_Spd_3 : Passive_SubSkill;
public sealed class MOD_Spd_4 : Passive_SubSkill;

public sealed class MOD_AddProj_0 : Passive_SubSkill;
public sealed class MOD_AddProj_1 : Passive_SubSkill;
public sealed class MOD_AddProj_2 : Passive_SubSkill;

public sealed class MOD_AddArrow_0 : Passive_SubSkill;
public sealed class MOD_AddArrow_1 : Passive_SubSkill;
public sealed class MOD_AddArrow_2 : Passive_SubSkill;
public sealed class MOD_AddArrow_3 : Passive_SubSkill;
public sealed class MOD_AddArrow_4 : Passive_SubSkill;

public sealed class MOD_Piercing_0 : Passive_SubSkill;
public sealed class MOD_Piercing_1 : Passive_SubSkill;
public sealed class MOD_Piercing_2 : Passive_SubSkill;

public sealed class MOD_Ricochet_0 : Passive_SubSkill;
public sealed class MOD_Ricochet_1 : Passive_SubSkill;
public sealed class MOD_Ricochet_2 : Passive_SubSkill;

/// <summary>
/// Numbered up to 4, while the plain MOD_Ricochet stops at 2, so the two cannot be paired number by
/// number.
/// </summary>
public sealed class MOD_ShieldRicochet_0 : Passive_SubSkill;
public sealed class MOD_ShieldRicochet_1 : Passive_SubSkill;
public sealed class MOD_ShieldRicochet_2 : Passive_SubSkill;
public sealed class MOD_ShieldRicochet_3 : Passive_SubSkill;
public sealed class MOD_ShieldRicochet_4 : Passive_SubSkill;

/// <summary>
/// The only numbered upgrade here with a single member.
/// </summary>
public sealed class MOD_WeaponAdd_0 : Passive_SubSkill;

/// <summary>
/// From here on the names carry no number, so each upgrade exists just once.
/// </summary>
public sealed class MOD_CounterAttack : Passive_SubSkill;
/// <summary>
/// Not the same type as DoubleAttack, which shares this namespace but rests on Passive_StatApplyer.
/// </summary>
public sealed class MOD_DoubleAttack : Passive_SubSkill;
public sealed class MOD_DoubleDamage : Passive_SubSkill;
public sealed class MOD_MultistrikeChance : Passive_SubSkill;
public sealed class MOD_SkillDoubleCast : Passive_SubSkill;
