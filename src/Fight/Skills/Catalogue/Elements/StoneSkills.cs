namespace Quorvane;

// Skills from spirit stones, four per element.

public sealed class ES_FireDamage() : StoneShooter("FireSpirit_Attack_Projectile");
public sealed class ES_IceDamage() : StoneShooter("IceSpirit_Attack_Projectile");
public sealed class ES_LightningDamage() : StoneShooter("LightningSpirit_Attack_Projectile");
public sealed class ES_WindDamage() : StoneShooter("WindSpirit_Attack_Projectile");
public sealed class ES_LightDamage() : StoneShooter("LightSpirit_Attack_Projectile");
public sealed class ES_DarkDamage() : StoneShooter("DarkSpirit_Attack_Projectile", scatter: 0);

public sealed class ES_FireIncrease : PassiveStatApplier;
public sealed class ES_IceIncrease : PassiveStatApplier;
public sealed class ES_LightningIncrease : PassiveStatApplier;
public sealed class ES_WindIncrease : PassiveStatApplier;
public sealed class ES_LightIncrease : PassiveStatApplier;
public sealed class ES_DarkIncrease : PassiveStatApplier;

public sealed class ES_FireSpeed : PassiveStatApplier;
public sealed class ES_IceSpeed : PassiveStatApplier;
public sealed class ES_LightningSpeed : PassiveStatApplier;
public sealed class ES_WindSpeed : PassiveStatApplier;
public sealed class ES_LightSpeed : PassiveStatApplier;
public sealed class ES_DarkSpeed : PassiveStatApplier;

public sealed class ES_FireWeaponIncrease : StatsPerSkill;
public sealed class ES_IceWeaponIncrease : StatsPerSkill;
public sealed class ES_LightningWeaponIncrease : StatsPerSkill;
public sealed class ES_WindWeaponIncrease : StatsPerSkill;
public sealed class ES_LightWeaponIncrease : StatsPerSkill;
public sealed class ES_DarkWeaponIncrease : StatsPerSkill;
