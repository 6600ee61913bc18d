namespace Quorvane;

// Cards that improve one active skill.

public sealed class FireCluster : PassiveSubSkill;
public sealed class EnhancedFire : PassiveSubSkill;
public sealed class Meteor_2 : PassiveSubSkill;
public sealed class EnhancedOrb : PassiveSubSkill;
public sealed class IceSpike_2 : PassiveSubSkill;
public sealed class LightningCluster : PassiveSubSkill;
public sealed class EnhancedLightning : PassiveSubSkill;
public sealed class LightningNova_2 : PassiveSubSkill;
public sealed class TornadoCluster : PassiveSubSkill;
public sealed class Tornado_1 : PassiveSubSkill;
public sealed class BeamCluster : PassiveSubSkill;
public sealed class EnhancedBeam : PassiveSubSkill;
public sealed class Laser_1 : PassiveSubSkill;
public sealed class JudgmentOfLight_2 : PassiveSubSkill;
public sealed class DarkOrb_Cluster : PassiveSubSkill;
public sealed class DarkOrb_2 : PassiveSubSkill;
public sealed class OrbitalSatellites_1 : PassiveSubSkill;
public sealed class OrbitalSatellites_2 : PassiveSubSkill;
public sealed class BurningGround_1 : PassiveSubSkill;
public sealed class ChainLightning_1 : PassiveSubSkill;
public sealed class IceSpike_1 : PassiveSubSkill;
public sealed class EnhancedTornado : PassiveSubSkill;
public sealed class FrozenOrb_2() : PassiveSubSkill(StatType.SkillCount_Flat);

/// <summary>Cuts the charge time; sweeping and burning beams have none.</summary>
public sealed class JudgmentOfLight_1 : PassiveSubSkill
{
    public override ShownValue[] ShownValues => FindSkill<Wind_Light>() is null && FindSkill<Fire_Light>() is null ? base.ShownValues : [ShownValue.Seconds(0)];
}

public sealed class GaleForce_2 : SkillController;
public sealed class ChainLightning_2() : SkillSwitch(StatType.Damage_Mult);
public sealed class FrozenOrb_1() : SkillSwitch(StatType.SkillCount_Mult);
public sealed class Hurricane_2() : SkillSwitch(StatType.CastTime_Flat);
public sealed class Sanctuary_2() : SkillSwitch(StatType.LostHp_Recovery);

public sealed class DashOrb : SkillController;
public sealed class OrbCluster : SkillController;

public sealed class BurningGround_2() : CollapseBurst("BurningGround_Explosion", shakesCamera: true);
public sealed class DarkOrb_1() : CollapseBurst("DarkOrb_Projectile_Explosion", 2.4f);

/// <summary>Also stuns.</summary>
public sealed class BlackHole_1() : CollapseBurst("BlackHole_Explosion", shakesCamera: true)
{
    public override ShownValue[] ShownValues => [.. base.ShownValues, ShownValue.Seconds(BlackHole_Explosion.StunSeconds)];
}

/// <summary>The burst only pushes; the small tornadoes it leaves deal the damage.</summary>
public sealed class Tornado_2() : CollapseBurst("Tornado_2_Explosion", 1.3f)
{
    public override ShownValue[] ShownValues => [.. base.ShownValues, new(GetSkillCount())];
}

/// <summary>Splits off two side beams with a share of the damage.</summary>
public sealed class Laser_2() : SkillSwitch(StatType.Damage_Mult)
{
    public override ShownValue[] ShownValues => [ShareOf(SkillName.Laser, TickRateFactorOf(SkillName.Laser))];
}

public sealed class Megabolt : PassiveSubSkill
{
    protected override float SecondsPerRoll => SecondsPerAttack;
}

/// <summary>Shorter intervals, more bolts.</summary>
public sealed class LightningStorm_1 : PassiveSubSkill
{
    public override ShownValue[] ShownValues => [ShownValue.Share(1 / (1 + OwnStat(StatType.DamageInterval_Mult)) - 1)];
}
