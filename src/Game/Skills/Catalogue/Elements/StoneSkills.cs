/*
 * Names the spirit stone skills of the six elements. The damage skills only hand StoneShooter the
 * asset to spawn, the increase and speed skills rest on Passive_StatApplyer, and the weapon skills
 * rest on StatsPerSkill.
 */
namespace Quorvane;

// What spirit stones teach: four skills of each element.

public sealed class ES_FireDamage() : StoneShooter("FireSpirit_Attack_Projectile");
public sealed class ES_IceDamage() : StoneShooter("IceSpirit_Attack_Projectile");
public sealed class ES_LightningDamage() : StoneShooter("LightningSpirit_Attack_Projectile");
public sealed class ES_WindDamage() : StoneShooter("WindSpirit_Attack_Projectile");
public sealed class ES_LightDamage() : StoneShooter("LightSpirit_Attack_Projectile");
/// <summary>
/// Without scatter the random offset is zero, so these shots start exactly at the object's
/// position; the other elements keep the default radius of 0.5.
/// </summary>
public sealed class ES_DarkDamage() : StoneShooter("DarkSpirit_Attack_Projectile", scatter: 0);

public sealed class ES_FireIncrease : Passive_StatApplyer;
public sealed class ES_IceIncrease : Passive_StatApplyer;
public sealed class ES_LightningIncrease : Passive_StatApplyer;
public sealed class ES_WindIncrease : Passive_StatApplyer;
public sealed class ES_LightIncrease : Passive_StatApplyer;
public sealed class ES_DarkIncrease : Passive_StatApplyer;

public sealed class ES_FireSpeed : Passive_StatApplyer;
public sealed class ES_IceSpeed : Passive_StatApplyer;
public sealed class ES_LightningSpeed : Passive_StatApplyer;
public sealed class ES_WindSpeed : Passive_StatApplyer;
public sealed class ES_LightSpeed : Passive_StatApplyer;
public sealed class ES_DarkSpeed : Passive_StatApplyer;

/// <summary>
/// The multiplier is the number of owned skills whose attribute equals this skill's own. With three
/// such skills the stats are applied three times over, and the skill counts itself if it is among
/// them.
/// </summary>
public sealed class ES_FireWeaponIncrease : StatsPerSkill;
public sealed class ES_IceWeaponIncrease : StatsPerSkill;
public sealed class ES_LightningWeaponIncrease : StatsPerSkill;
public sealed class ES_WindWeaponIncrease : StatsPerSkill;
public sealed class ES_LightWeaponIncrease : StatsPerSkill;
public sealed class ES_DarkWeaponIncrease : StatsPerSkill;
