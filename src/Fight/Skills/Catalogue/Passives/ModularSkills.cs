namespace Quorvane;

// Upgrades for a single skill. The same upgrade can be owned for several skills.

public sealed class MOD_Damage_0 : PassiveSubSkill;
public sealed class MOD_Damage_1 : PassiveSubSkill;
public sealed class MOD_Damage_2 : PassiveSubSkill;
public sealed class MOD_Damage_3 : PassiveSubSkill;
public sealed class MOD_Damage_4 : PassiveSubSkill;

public sealed class MOD_Crit_0 : PassiveSubSkill;
public sealed class MOD_Crit_1 : PassiveSubSkill;
public sealed class MOD_Crit_2 : PassiveSubSkill;
public sealed class MOD_Crit_3 : PassiveSubSkill;
public sealed class MOD_Crit_4 : PassiveSubSkill;

public sealed class MOD_CritDMG_0 : PassiveSubSkill;
public sealed class MOD_CritDMG_1 : PassiveSubSkill;
public sealed class MOD_CritDMG_2 : PassiveSubSkill;
public sealed class MOD_CritDMG_3 : PassiveSubSkill;
public sealed class MOD_CritDMG_4 : PassiveSubSkill;

public sealed class MOD_SizeDMG_0 : PassiveSubSkill;
public sealed class MOD_SizeDMG_1 : PassiveSubSkill;
public sealed class MOD_SizeDMG_2 : PassiveSubSkill;
public sealed class MOD_SizeDMG_3 : PassiveSubSkill;
public sealed class MOD_SizeDMG_4 : PassiveSubSkill;

public sealed class MOD_SpdDMG_0 : PassiveSubSkill;
public sealed class MOD_SpdDMG_1 : PassiveSubSkill;
public sealed class MOD_SpdDMG_2 : PassiveSubSkill;
public sealed class MOD_SpdDMG_3 : PassiveSubSkill;
public sealed class MOD_SpdDMG_4 : PassiveSubSkill;

public sealed class MOD_SpeedDMG_0 : PassiveSubSkill;
public sealed class MOD_SpeedDMG_1 : PassiveSubSkill;
public sealed class MOD_SpeedDMG_2 : PassiveSubSkill;
public sealed class MOD_SpeedDMG_3 : PassiveSubSkill;
public sealed class MOD_SpeedDMG_4 : PassiveSubSkill;

public sealed class MOD_DurationDMG_0 : PassiveSubSkill;
public sealed class MOD_DurationDMG_1 : PassiveSubSkill;
public sealed class MOD_DurationDMG_2 : PassiveSubSkill;
public sealed class MOD_DurationDMG_3 : PassiveSubSkill;
public sealed class MOD_DurationDMG_4 : PassiveSubSkill;

public sealed class MOD_RangeDMG_0 : PassiveSubSkill;
public sealed class MOD_RangeDMG_1 : PassiveSubSkill;
public sealed class MOD_RangeDMG_2 : PassiveSubSkill;

public sealed class MOD_Spd_0 : PassiveSubSkill;
public sealed class MOD_Spd_1 : PassiveSubSkill;
public sealed class MOD_Spd_2 : PassiveSubSkill;
public sealed class MOD_Spd_3 : PassiveSubSkill;
public sealed class MOD_Spd_4 : PassiveSubSkill;

public sealed class MOD_AddProj_0 : CountUpgrade;
public sealed class MOD_AddProj_1 : CountUpgrade;
public sealed class MOD_AddProj_2 : CountUpgrade;

public sealed class MOD_AddArrow_0 : CountUpgrade;
public sealed class MOD_AddArrow_1 : CountUpgrade;
public sealed class MOD_AddArrow_2 : CountUpgrade;
public sealed class MOD_AddArrow_3 : CountUpgrade;
public sealed class MOD_AddArrow_4 : CountUpgrade;

public sealed class MOD_Piercing_0 : PassiveSubSkill;
public sealed class MOD_Piercing_1 : PassiveSubSkill;
public sealed class MOD_Piercing_2 : PassiveSubSkill;

public sealed class MOD_Ricochet_0 : PassiveSubSkill;
public sealed class MOD_Ricochet_1 : PassiveSubSkill;
public sealed class MOD_Ricochet_2 : PassiveSubSkill;

public sealed class MOD_ShieldRicochet_0 : PassiveSubSkill;
public sealed class MOD_ShieldRicochet_1 : PassiveSubSkill;
public sealed class MOD_ShieldRicochet_2 : PassiveSubSkill;
public sealed class MOD_ShieldRicochet_3 : PassiveSubSkill;
public sealed class MOD_ShieldRicochet_4 : PassiveSubSkill;

public sealed class MOD_WeaponAdd_0 : PassiveSubSkill;

public sealed class MOD_CounterAttack : PassiveSubSkill;
public sealed class MOD_DoubleAttack : PassiveSubSkill;
public sealed class MOD_DoubleDamage : PassiveSubSkill;
public sealed class MOD_MultistrikeChance : PassiveSubSkill;
public sealed class MOD_SkillDoubleCast : PassiveSubSkill;
