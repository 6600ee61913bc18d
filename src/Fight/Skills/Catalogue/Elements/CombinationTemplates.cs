using static Quorvane.Skills.SkillViews;

namespace Quorvane.Skills;

/// <summary>Objects of combined elements.</summary>
internal static class CombinationTemplates
{
    public static readonly Dictionary<string, SkillObjectTemplate> All = new()
    {
        [nameof(Fire_Dark_SkillObject)] =
            new(() => new Fire_Dark_SkillObject()) { Radius = 1, Views = () => [OnGround("embers_Fire"), Rising("burst_Dark", 6)] },
        [nameof(Fire_Ice_Explosion)] = Burst<Fire_Ice_Explosion>("burst_Fire"),
        [nameof(Fire_Light_Projectile)] = new(() => new Fire_Light_Projectile()) { Box = new Vector2(1, JudgmentOfLight_Projectile.Length) },
        [nameof(Ice_Dark_Explosion)] = Burst<Ice_Dark_Explosion>("burst_Dark"),
        [nameof(Ice_Light_SkillObject)] = new(() => new Ice_Light_SkillObject()) { Views = () => [OnGround("frost_Ice")] },
        [nameof(Ice_Wind_SkillObject)] = new(() => new Ice_Wind_SkillObject()) { Views = () => [Rising("burst_Ice", 14)] },
        [nameof(Lightning_Wind_SkillObject)] = Burst<Lightning_Wind_SkillObject>("whirl_Wind"),
        [nameof(DarkSpirit_Area)] = new(() => new DarkSpirit_Area())
        {
            Radius = 1,
            Views = () => [OnGround("ring_Dark"), Rising("burst_Dark", 5), Rising("burst_Light", 5)],
        },
    };
}
