namespace Quorvane.Core;

public enum RuneKey
{
    Sword_D = 0, Dagger_D, Arrow_D, Shield_D, Fire_D, Ice_D, Lightning_D, Wind_D, Light_D, Dark_D,
    Sword_C = 10, Dagger_C, Arrow_C, Shield_C, Fire_C, Ice_C, Lightning_C, Wind_C, Light_C, Dark_C,
    Sword_B = 20, Dagger_B, Arrow_B, Shield_B, Fire_B, Ice_B, Lightning_B, Wind_B, Light_B, Dark_B,
    Sword_A = 30, Dagger_A, Arrow_A, Shield_A, Fire_A, Ice_A, Lightning_A, Wind_A, Light_A, Dark_A,
    Sword_S = 40, Dagger_S, Arrow_S, Shield_S, Firebolt, BurningGround, IceSpike, FrostWave, ChainLightning,
    LightningNova,
    Tornado = 50, GaleForce, Laser, Sanctuary, DarkOrb, OrbitalSatellites, Armory, HeavyBlow, MagicOverload,
    ChainSawWeapon,
    GuideProjectile = 60, Contempt, ElementalResonance, Titan, Meteor, FrozenOrb, LightningStorm, Hurricane,
    JudgmentOfLight, BlackHole,
    BloodStrike = 70, SkillAggregation,
}
