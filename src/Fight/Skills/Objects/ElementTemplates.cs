using static Quorvane.Skills.SkillViews;

namespace Quorvane.Skills;

/// <summary>Objects defined in the elements' folders beside this file. Those of other active skills are in <see cref="ActiveTemplates"/>.</summary>
internal static class ElementTemplates
{
    public static readonly Dictionary<string, SkillObjectTemplate> All = new()
    {
        // A bolt's size is that of its explosions.
        [nameof(Firebolt_Projectile)] = new(() => new Firebolt_Projectile()) { Views = () => [Flying("trail_Fire", 0.35f)] },
        [nameof(FireCluster_Projectile)] = new(() => new FireCluster_Projectile()) { Views = () => [Flying("trail_Fire", 0.6f)] },
        [nameof(Meteor_Projectile)] = new(() => new Meteor_Projectile()),
        [nameof(Meteor_Explosion)] = new(() => new Meteor_Explosion()) { Radius = 1, Views = () => [OnGround("embers_Fire"), Pop("burst_Fire")] },
        [nameof(BurningGround_Area)] = new(() => new BurningGround_Area()) { Radius = 1 },

        [nameof(FrostWave_Area)] = new(() => new FrostWave_Area()) { Radius = 1 },
        [nameof(FrostExplosion_SkillObject)] = new(() => new FrostExplosion_SkillObject())
        {
            Radius = 1,
            Views = () => [Pop("frost_Ice", isFlat: true), Pop("burst_Ice", 0.6f)],
        },
        [nameof(FrozenOrb_SkillObject)] = new(() => new FrozenOrb_SkillObject())
        {
            Radius = 0.5f,
            Views = () => [new SpriteView { Sprite = "orb_Ice", Size = 0.7f, Order = 1 }],
        },
        [nameof(FrozenOrb_SkillObject_Projectile)] = new(() => new FrozenOrb_SkillObject_Projectile()) { Radius = 0.3f, Views = () => [Flying("shard_Ice")] },
        [nameof(GlacialSpike_Projectile)] = new(() => new GlacialSpike_Projectile()) { Radius = 0.6f, Views = () => [Flying("spike_Ice", 0.6f)] },

        [nameof(Thunderbolt_SkillObject)] = new(() => new Thunderbolt_SkillObject()),
        [nameof(LightningStorm_Area)] = new(() => new LightningStorm_Area())
        {
            Views = () =>
            [
                OnGround("ring_Lightning", 0.5f, 0.4f),
                new SpriteView { Sprite = "cloud_Lightning", Size = 0.12f, Offset = new Vector3(0, 0.6f, 0), Order = 9 },
            ],
        },
        [nameof(LightningNova_SkillObject)] = new(() => new LightningNova_SkillObject()) { Radius = 1, Views = () => [Pop("nova_Lightning", isFlat: true)] },
        [nameof(LightningDisk_Projectile)] = new(() => new LightningDisk_Projectile()) { Radius = 0.5f, Views = () => [Turning("disk_Lightning", 720, 0.5f)] },

        [nameof(Tornado_Projectile)] = new(() => new Tornado_Projectile())
        {
            Radius = 0.5f,
            Views = () => [new SpriteView { Sprite = "tornado_Wind", Size = 0.5f }],
        },
        [nameof(Hurricane_Area)] = new(() => new Hurricane_Area()) { Radius = 1, Views = () => [Turning("whirl_Wind", 240), Rising("burst_Wind", 8)] },
        [nameof(CounterWind_SkillObject)] = new(() => new CounterWind_SkillObject()),

        [nameof(Laser_Projectile)] = new(() => new Laser_Projectile()),
        [nameof(JudgmentOfLight_Projectile)] = new(() => new JudgmentOfLight_Projectile()) { Box = new Vector2(1, JudgmentOfLight_Projectile.Length) },
        [nameof(Hourglass_SkillObject)] = new(() => new Hourglass_SkillObject()) { Radius = 0.5f, Views = () => [Turning("clock", 30, 0.5f)] },

        [nameof(DarkSpirit_Area)] = new(() => new DarkSpirit_Area())
        {
            Radius = 1,
            Views = () => [OnGround("ring_Dark"), Rising("burst_Dark", 5), Rising("burst_Light", 5)],
        },
        [nameof(BlackHole_SkillObject)] = new(() => new BlackHole_SkillObject()) { Radius = 1, Views = () => [Turning("hole_Dark", -150)] },
    };
}
