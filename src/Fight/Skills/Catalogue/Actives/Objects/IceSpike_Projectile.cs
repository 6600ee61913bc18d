namespace Quorvane.Skills;

public sealed class IceSpike_Projectile : ProjectileSkill;
