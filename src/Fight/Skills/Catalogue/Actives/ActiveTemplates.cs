using static Quorvane.Skills.SkillViews;

namespace Quorvane.Skills;

/// <summary>Objects of active skills, by element. An area's size is its radius.</summary>
internal static class ActiveTemplates
{
    private const float GustRadius = Galeforce_Explosion.Reach / 2;

    public static readonly Dictionary<string, SkillObjectTemplate> All = new()
    {
        // A bolt's size is that of its explosions.
        [nameof(Firebolt_Projectile)] = new(() => new Firebolt_Projectile()) { Views = () => [Flying("trail_Fire", 0.35f)] },
        [nameof(FireCluster_Projectile)] = new(() => new FireCluster_Projectile()) { Views = () => [Flying("trail_Fire", 0.6f)] },
        [nameof(FlameSpear_Projectile)] = new(() => new FlameSpear_Projectile()) { Radius = 0.5f, Views = () => [Flying("trail_Fire", 1.3f)] },
        [nameof(Meteor_Projectile)] = new(() => new Meteor_Projectile()),
        [nameof(Meteor_Explosion)] = new(() => new Meteor_Explosion()) { Radius = 1, Views = () => [OnGround("embers_Fire"), Pop("burst_Fire")] },
        [nameof(BurningGround_Area)] = new(() => new BurningGround_Area()) { Radius = 1 },
        ["BurningGround_Explosion"] = Burst<BurstArea>("burst_Fire"),
        [nameof(Fire_Strike_Explosion)] = Burst<Fire_Strike_Explosion>("burst_Fire"),

        [nameof(FrostWave_Area)] = new(() => new FrostWave_Area()) { Radius = 1 },
        [nameof(FrozenOrb_SkillObject)] = new(() => new FrozenOrb_SkillObject())
        {
            Radius = 0.5f,
            Views = () => [new SpriteView { Sprite = "orb_Ice", Size = 0.7f, Order = 1 }],
        },
        [nameof(FrozenOrb_SkillObject_Projectile)] = new(() => new FrozenOrb_SkillObject_Projectile()) { Radius = 0.3f, Views = () => [Flying("shard_Ice")] },
        [nameof(IceSpike_Projectile)] = new(() => new IceSpike_Projectile()) { Radius = 0.3f, Views = () => [Flying("shard_Ice", 1.2f)] },
        ["GlacialSpike_SkillObject"] = new(() => new GlacialSpike_SpinObject()),
        [nameof(GlacialSpike_Projectile)] = new(() => new GlacialSpike_Projectile()) { Radius = 0.6f, Views = () => [Flying("spike_Ice", 0.6f)] },

        [nameof(Thunderbolt_SkillObject)] = new(() => new Thunderbolt_SkillObject()),
        [nameof(Thunderbolt_Explosion)] = Burst<Thunderbolt_Explosion>("nova_Lightning"),
        [nameof(LightningStorm_Area)] = new(() => new LightningStorm_Area())
        {
            Views = () =>
            [
                OnGround("ring_Lightning", 0.5f, 0.4f),
                new SpriteView { Sprite = "cloud_Lightning", Size = 0.12f, Offset = new Vector3(0, 0.6f, 0), Order = 9 },
            ],
        },
        [nameof(LightningNova_SkillObject)] = new(() => new LightningNova_SkillObject()) { Radius = 1, Views = () => [Pop("nova_Lightning", isFlat: true)] },
        [nameof(LightningNova_Dot_SkillObject)] = new(() => new LightningNova_Dot_SkillObject()) { Radius = 1, Views = () => [Turning("nova_Lightning", 90)] },
        [nameof(LightningDisk_Projectile)] = new(() => new LightningDisk_Projectile()) { Radius = 0.5f, Views = () => [Turning("disk_Lightning", 720, 0.5f)] },
        [nameof(ChainLightning_Projectile)] = new(() => new ChainLightning_Projectile())
        {
            Views = () => [Beams.Of(SkillAttribute.Lightning, isZigzag: true)],
        },
        ["Lightning_Strike_Explosion"] = Burst<BurstArea>("nova_Lightning"),
        ["Discharge_SkillObject"] = Burst<BurstArea>("burst_Lightning"),

        [nameof(Tornado_Projectile)] = new(() => new Tornado_Projectile())
        {
            Radius = 0.5f,
            Views = () => [new SpriteView { Sprite = "tornado_Wind", Size = 0.5f }],
        },
        [nameof(Tornado_2_Explosion)] = Burst<Tornado_2_Explosion>("whirl_Wind"),
        [nameof(Hurricane_Area)] = new(() => new Hurricane_Area()) { Radius = 1, Views = () => [Turning("whirl_Wind", 240), Rising("burst_Wind", 8)] },
        ["Galeforce_Explosion"] = new(() => new Galeforce_Explosion()) { Radius = GustRadius, ForwardOffset = GustRadius, Views = () => [new Gust()] },
        ["Galeforce_360_Explosion"] = new(() => new Galeforce_Explosion())
        {
            Radius = Galeforce_Explosion.Reach,
            Views = () => [Pop("whirl_Wind", Galeforce_Explosion.Reach)],
        },
        [nameof(WindBombardment_Projectile)] = new(() => new WindBombardment_Projectile()) { Views = () => [Flying("trail_Wind")] },
        [nameof(WindBombardment_Projectile_Explosion)] = Burst<WindBombardment_Projectile_Explosion>("burst_Wind"),

        [nameof(Laser_Projectile)] = new(() => new Laser_Projectile()),
        [nameof(JudgmentOfLight_Projectile)] = new(() => new JudgmentOfLight_Projectile()) { Box = new Vector2(1, JudgmentOfLight_Projectile.Length) },
        [nameof(Sanctuary_Area)] = new(() => new Sanctuary_Area()) { Radius = 1, Views = () => [OnGround("ring_Light"), Rising("burst_Light", 10)] },
        ["Tuskel_Ultimate"] = new(() => new Ult_Tuskel_Area())
        {
            Radius = 1,
            Views = () => [Pop("ring_Light", isFlat: true), Pop("burst_Light", 0.15f)],
        },

        [nameof(BlackHole_SkillObject)] = new(() => new BlackHole_SkillObject()) { Radius = 1, Views = () => [Turning("hole_Dark", -150)] },
        [nameof(BlackHole_Explosion)] = Burst<BlackHole_Explosion>("burst_Dark"),
        [nameof(DarkOrb_Projectile)] = new(() => new DarkOrb_Projectile())
        {
            Radius = 1,
            Views = () => [Turning("burst_Dark", 200), new SpriteView { Sprite = "Spirit_Dark", Order = 1 }],
        },
        ["DarkOrb_Projectile_Explosion"] = Burst<BurstArea>("burst_Dark"),
        [nameof(OrbitalSatellites_SkillObject)] = new(() => new OrbitalSatellites_SkillObject()),
        [nameof(OrbitalSatellites_SkillObject_Orb)] = new(() => new OrbitalSatellites_SkillObject_Orb())
        {
            Radius = 0.5f,
            Views = () => [new SpriteView { Sprite = "Spirit_Dark", Order = 1 }],
        },
        [nameof(Dark_Strike_Explosion)] = Burst<Dark_Strike_Explosion>("burst_Dark"),
    };
}
