namespace Quorvane.Skills;

/// <summary>Objects of the active skills that the catalogue itself defines. An area's size is its radius.</summary>
internal static class ActiveTemplates
{
    public static readonly Dictionary<string, SkillObjectTemplate> All = new()
    {
        [nameof(Fire_Strike_Explosion)] = SkillViews.Burst<Fire_Strike_Explosion>("burst_Fire"),
        ["BurningGround_Explosion"] = SkillViews.Burst<BurstArea>("burst_Fire"),
        [nameof(FlameSpear_Projectile)] = new(() => new FlameSpear_Projectile())
        {
            Radius = 0.5f,
            Views = () => [SkillViews.Flying("trail_Fire", 1.3f)],
        },

        [nameof(IceSpike_Projectile)] = new(() => new IceSpike_Projectile()) { Radius = 0.3f, Views = () => [SkillViews.Flying("shard_Ice", 1.2f)] },
        ["GlacialSpike_SkillObject"] = new(() => new GlacialSpike_SpinObject()),

        [nameof(ChainLightning_Projectile)] = new(() => new ChainLightning_Projectile())
        {
            Views = () => [Beams.Of(SkillAttribute.Lightning, isZigzag: true)],
        },
        [nameof(LightningNova_Dot_SkillObject)] = new(() => new LightningNova_Dot_SkillObject())
        {
            Radius = 1,
            Views = () => [SkillViews.Turning("nova_Lightning", 90)],
        },
        [nameof(Thunderbolt_Explosion)] = SkillViews.Burst<Thunderbolt_Explosion>("nova_Lightning"),
        ["Lightning_Strike_Explosion"] = SkillViews.Burst<BurstArea>("nova_Lightning"),
        ["Discharge_SkillObject"] = SkillViews.Burst<BurstArea>("burst_Lightning"),

        ["Galeforce_Explosion"] = new(() => new Galeforce_Explosion())
            { Radius = Galeforce_Explosion.Reach / 2, ForwardOffset = Galeforce_Explosion.Reach / 2, Views = () => [new Gust()] },
        ["Galeforce_360_Explosion"] = new(() => new Galeforce_Explosion())
        {
            Radius = Galeforce_Explosion.Reach,
            Views = () => [SkillViews.Pop("whirl_Wind", Galeforce_Explosion.Reach)],
        },
        [nameof(Tornado_2_Explosion)] = SkillViews.Burst<Tornado_2_Explosion>("whirl_Wind"),
        [nameof(WindBombardment_Projectile)] = new(() => new WindBombardment_Projectile()) { Views = () => [SkillViews.Flying("trail_Wind")] },
        [nameof(WindBombardment_Projectile_Explosion)] = SkillViews.Burst<WindBombardment_Projectile_Explosion>("burst_Wind"),

        [nameof(Sanctuary_Area)] = new(() => new Sanctuary_Area())
        {
            Radius = 1,
            Views = () => [SkillViews.OnGround("ring_Light"), SkillViews.Rising("burst_Light", 10)],
        },
        ["Tuskel_Ultimate"] = new(() => new Ult_Tuskel_Area())
        {
            Radius = 1,
            Views = () => [SkillViews.Pop("ring_Light", isFlat: true), SkillViews.Pop("burst_Light", 0.15f)],
        },

        [nameof(DarkOrb_Projectile)] = new(() => new DarkOrb_Projectile())
        {
            Radius = 1,
            Views = () => [SkillViews.Turning("burst_Dark", 200), new SpriteView { Sprite = "Spirit_Dark", Order = 1 }],
        },
        ["DarkOrb_Projectile_Explosion"] = SkillViews.Burst<BurstArea>("burst_Dark"),
        [nameof(OrbitalSatellites_SkillObject)] = new(() => new OrbitalSatellites_SkillObject()),
        [nameof(OrbitalSatellites_SkillObject_Orb)] = new(() => new OrbitalSatellites_SkillObject_Orb())
        {
            Radius = 0.5f,
            Views = () => [new SpriteView { Sprite = "Spirit_Dark", Order = 1 }],
        },
        [nameof(BlackHole_Explosion)] = SkillViews.Burst<BlackHole_Explosion>("burst_Dark"),
        [nameof(Dark_Strike_Explosion)] = SkillViews.Burst<Dark_Strike_Explosion>("burst_Dark"),
    };
}
