/*
 * Pairs the class name of each elemental skill object with a template for building it. A template
 * holds a factory and, where needed, a Radius or Box for its extent and a Look that lists its
 * visuals. Code that wants an object names it by the same string, as LightningStorm_Area does when
 * it passes nameof(Thunderbolt_SkillObject) to SpawnFrom. Factories and looks are lambdas, so
 * filling the table creates no skill objects or sprites.
 */
namespace Quorvane.Skills;

/// <summary>The objects of the skills of the six elements.</summary>
internal static class ElementTemplates
{
    /// <summary>
    /// Keys come from nameof, so renaming a class renames its key too, while a name written out as
    /// plain text elsewhere would no longer match. The indexer form lets a repeated key replace the
    /// earlier entry without an error. Each call of a factory gives a new object, and each call of
    /// a Look a new set of views. Thunderbolt_SkillObject has no Look because it shows its effect
    /// itself when activated. The box of JudgmentOfLight_Projectile takes its length from the
    /// class's own Length, which keeps the two equal.
    /// </summary>
    public static readonly Dictionary<string, SkillObjectTemplate> All = new()
    {
        [nameof(Firebolt_Projectile)] = new(() => new Firebolt_Projectile()) { Look = () => [SkillLooks.Flying("trail_Fire")] },
        [nameof(FireCluster_Projectile)] = new(() => new FireCluster_Projectile()) { Look = () => [SkillLooks.Flying("trail_Fire", 0.6f)] },
        [nameof(Meteor_Projectile)] = new(() => new Meteor_Projectile()),
        [nameof(Meteor_Explosion)] = new(() => new Meteor_Explosion())
        {
            Radius = 1, Look = () => [SkillLooks.OnGround("embers_Fire"), SkillLooks.Pop("burst_Fire")],
        },
        [nameof(BurningGround_Area)] = new(() => new BurningGround_Area()) { Radius = 1 },

        [nameof(FrostWave_Area)] = new(() => new FrostWave_Area()) { Radius = 1 },
        [nameof(FrostExplosion_SkillObject)] = new(() => new FrostExplosion_SkillObject())
        {
            Radius = 1, Look = () => [SkillLooks.Pop("frost_Ice", isFlat: true), SkillLooks.Pop("burst_Ice", 0.6f)],
        },
        [nameof(FrozenOrb_SkillObject)] = new(() => new FrozenOrb_SkillObject())
        {
            Radius = 0.6f, Look = () => [new SpriteView { Sprite = "orb_Ice", Order = 1 }],
        },
        [nameof(FrozenOrb_SkillObject_Projectile)] = new(() => new FrozenOrb_SkillObject_Projectile())
        {
            Radius = 0.3f, Look = () => [SkillLooks.Flying("shard_Ice")],
        },
        [nameof(GlacialSpike_Projectile)] = new(() => new GlacialSpike_Projectile()) { Radius = 0.6f, Look = () => [SkillLooks.Flying("spike_Ice")] },

        [nameof(Thunderbolt_SkillObject)] = new(() => new Thunderbolt_SkillObject()),
        [nameof(LightningStorm_Area)] = new(() => new LightningStorm_Area())
        {
            Look = () =>
            [
                SkillLooks.OnGround("ring_Lightning", 0.5f),
                new SpriteView { Sprite = "cloud_Lightning", Size = 0.3f, Offset = new Vector3(0, 0.7f, 0), Order = 9 },
            ],
        },
        [nameof(LightningNova_SkillObject)] = new(() => new LightningNova_SkillObject())
        {
            Radius = 1, Look = () => [SkillLooks.Pop("nova_Lightning", isFlat: true)],
        },
        [nameof(LightningDisk_Projectile)] = new(() => new LightningDisk_Projectile())
        {
            Radius = 0.8f, Look = () => [SkillLooks.Turning("disk_Lightning", 720, 0.8f)],
        },

        [nameof(Tornado_Projectile)] = new(() => new Tornado_Projectile()) { Radius = 0.8f, Look = () => [new SpriteView { Sprite = "tornado_Wind" }] },
        [nameof(Hurricane_Area)] = new(() => new Hurricane_Area())
        {
            Radius = 1, Look = () => [SkillLooks.Turning("whirl_Wind", 240), SkillLooks.Rising("burst_Wind", 8)],
        },
        [nameof(CounterWind_SkillObject)] = new(() => new CounterWind_SkillObject()),

        [nameof(Laser_Projectile)] = new(() => new Laser_Projectile()),
        [nameof(JudgmentOfLight_Projectile)] = new(() => new JudgmentOfLight_Projectile()) { Box = new Vector2(1, JudgmentOfLight_Projectile.Length) },
        [nameof(Hourglass_SkillObject)] = new(() => new Hourglass_SkillObject()) { Radius = 0.5f, Look = () => [SkillLooks.Turning("clock", 30, 0.5f)] },

        [nameof(DarkSpirit_Area)] = new(() => new DarkSpirit_Area())
        {
            Radius = 1, Look = () => [SkillLooks.OnGround("ring_Dark"), SkillLooks.Rising("burst_Dark", 5), SkillLooks.Rising("burst_Light", 3)],
        },
        [nameof(BlackHole_SkillObejct)] = new(() => new BlackHole_SkillObejct()) { Radius = 1, Look = () => [SkillLooks.Turning("hole_Dark", -150)] },
    };
}
