using static Quorvane.Skills.SkillViews;

namespace Quorvane.Skills;

/// <summary>Objects of equipment skills and of each weapon's last card.</summary>
internal static class EquipmentTemplates
{
    public static readonly Dictionary<string, SkillObjectTemplate> All = new()
    {
        [nameof(EQ_Bleed_Explosion_Explosion)] = Burst<EQ_Bleed_Explosion_Explosion>("burst_Fire"),
        ["EQ_DefenceKillStack_AOE_Explosion"] = Burst<BurstArea>("ring_Lightning"),
        ["EQ_RainOfArrow_Area"] = new(() => new LastingArea())
        {
            Radius = 1,
            Views = () => [OnGround("ring_Wind"), Falling("arrow_falling", 12, height: 3, radius: 0.85f)],
        },
        [nameof(Whirlwind_SkillObject)] = new(() => new Whirlwind_SkillObject())
        {
            Radius = 1,
            Views = () => [Turning("slash_Steel", 1080, SlashRadius), new SpriteView { Sprite = "Sword", IsFlat = true, Size = 0.6f, Order = 1 }],
        },

        [nameof(ArrowEvolve_Projectile)] = new(() => new ArrowEvolve_Projectile()) { Radius = 0.4f, Views = () => [Flying("arrow", 1.6f)] },
        [nameof(Shield_Evolve_SpinObject)] = new(() => new Shield_Evolve_SpinObject()),
        [nameof(Shield_Evolve_Projectile)] = new(() => new Shield_Evolve_Projectile())
        {
            Radius = 0.6f,
            Views = () => [new SpriteView { Sprite = "Shield", Size = 0.6f, Order = 1 }],
        },
        [nameof(Dagger_Evolve_Projectile)] = new(() => new Dagger_Evolve_Projectile())
        {
            Radius = 0.4f,
            Views = () => [new SpriteView { Sprite = "Dagger", IsFlat = true, Size = 0.5f, Order = 1 }],
        },
    };
}
