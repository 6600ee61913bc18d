namespace Quorvane.Core;

/// <summary>What a rune affects. Only one per type can be equipped.</summary>
public enum RuneType
{
    Weapon = 0, Sword, Dagger, Arrow, Shield, Fire, Ice, Lightning, Wind, Light,
    Dark = 10, Firebolt, BurningGround, Meteor, IceSpike, FrostWave, FrozenOrb, ChainLightning, LightningNova, LightningStorm,
    Tornado = 20, GaleForce, Hurricane, Laser, Sanctuary, JudgmentOfLight, DarkOrb, OrbitalSatellites, BlackHole, Armory,
    HeavyBlow = 30, MagicOverload, ChainSawWeapon, GuideProjectile, Contempt, ElementalResonance, Titan,
}
