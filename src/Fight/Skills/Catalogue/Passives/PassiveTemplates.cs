using static Quorvane.Skills.SkillViews;

namespace Quorvane.Skills;

/// <summary>Objects of passive skills, relics and spirit stones.</summary>
internal static class PassiveTemplates
{
    public static readonly Dictionary<string, SkillObjectTemplate> All = new()
    {
        [nameof(EchoStrike_Projectile)] = new(() => new EchoStrike_Projectile()) { Views = () => [Flying("trail_Light", 0.35f)] },
        [nameof(DarkSeed_Projectile)] =
            new(() => new DarkSeed_Projectile()) { Views = () => [new SpriteView { Sprite = "burst_Dark", Size = 0.2f, Order = 1 }] },
        [nameof(GiantStrike_Explosion)] = Burst<GiantStrike_Explosion>("ring_Wind"),
        ["BloodBurst"] = Burst<BurstArea>("burst_Fire"),
        ["EnergyBurst_Explosion"] = Burst<BurstArea>("burst_Lightning"),
        [nameof(FrostExplosion_SkillObject)] = new(() => new FrostExplosion_SkillObject())
        {
            Radius = 1,
            Views = () => [Pop("frost_Ice", isFlat: true), Pop("burst_Ice", 0.6f)],
        },

        [nameof(CounterFlame_SkillObject)] = new(() => new CounterFlame_SkillObject()),
        ["CounterFlame_SkillObject_Fire"] = new(() => new LastingArea()) { Radius = 1, Views = () => [Rising("burst_Fire", 14, 0.5f)] },
        [nameof(CounterIce_SkillObject)] = new(() => new CounterIce_SkillObject()),
        [nameof(CounterIce_SkillObject_Orb)] = new(() => new CounterIce_SkillObject_Orb())
        {
            Radius = 0.5f,
            Views = () => [new SpriteView { Sprite = "orb_Ice", Size = 0.5f, Order = 1 }],
        },
        [nameof(CounterIce_SkillObject_Orb_Explosion)] = Burst<CounterIce_SkillObject_Orb_Explosion>("burst_Ice"),
        [nameof(CounterWind_SkillObject)] = new(() => new CounterWind_SkillObject()),
        [nameof(EvadeCounterAttack_Object)] = Burst<EvadeCounterAttack_Object>("ring_Wind"),

        [nameof(LightMine_Projectile)] = new(() => new LightMine_Projectile())
        {
            Radius = 1,
            Views = () => [OnGround("ring_Light"), new SpriteView { Sprite = "burst_Light", Size = 0.25f, Order = 1 }],
        },
        [nameof(LightMine_Projectile_Explosion)] = Burst<LightMine_Projectile_Explosion>("burst_Light"),
        [nameof(SacredHammer_Projectile)] = new(() => new SacredHammer_Projectile()) { Radius = 0.5f, Views = () => [Turning("hammer", 900, 0.7f)] },

        [nameof(BatteringRam_SkillObject)] = new(() => new BatteringRam_SkillObject()) { Radius = 0.9f, Views = () => [Flying("ram")] },
        [nameof(Hourglass_SkillObject)] = new(() => new Hourglass_SkillObject()) { Radius = 0.5f, Views = () => [Turning("clock", 30, 0.5f)] },
        ["IceWall"] = new(() => new EternalIce_SkillObject()) { Radius = 1, Views = () => [OnGround("frost_Ice"), Turning("ring_Ice", 40)] },
        [nameof(Excaliver_Area)] = new(() => new Excaliver_Area())
        {
            Radius = 1,
            Views = () =>
            [
                Pop("ring_Light", isFlat: true),
                new SpriteView { Sprite = "Excaliver", Size = 0.2f, Rotation = 180, Offset = new Vector3(0, 1.55f, 0), Order = HeroTemplate.Order + 1 },
            ],
        },

        ["FireSpirit_Attack_Projectile"] = Shot("Fire"),
        ["IceSpirit_Attack_Projectile"] = Shot("Ice"),
        ["LightningSpirit_Attack_Projectile"] = Shot("Lightning"),
        ["WindSpirit_Attack_Projectile"] = Shot("Wind"),
        ["LightSpirit_Attack_Projectile"] = Shot("Light"),
        ["DarkSpirit_Attack_Projectile"] = Shot("Dark"),
    };

    private static SkillObjectTemplate Shot(string element) => new(() => new SpiritShot()) { Radius = 0.3f, Views = () => [Flying("trail_" + element, 0.5f)] };
}
