using SkiaSharp;

namespace Quorvane.Skills;

/// <summary>What weapons shoot and throw.</summary>
internal static class MissileTemplates
{
    private static readonly SKColor TrailColor = new(0xFF, 0xF4, 0xDF, 150);

    public static readonly Dictionary<string, SkillObjectTemplate> All = new()
    {
        [nameof(Arrow_Projectile)] = Arrow(isStrafe: false),
        ["Strafe_Projectile"] = Arrow(isStrafe: true),
        [nameof(Dagger_Projectile)] = new(() => new Dagger_Projectile())
        {
            Radius = 0.4f,
            Views = () => [new SpriteView { Sprite = "Dagger", IsFlat = true, Size = 0.45f, Order = 1 }],
        },
        [nameof(Sword_Projectile)] = new(() => new Sword_Projectile()) { Radius = 0.8f, Views = () => [SkillViews.Slash("slash_Steel")] },
        [nameof(Sword_Evolve_Projectile)] = new(() => new Sword_Evolve_Projectile()) { Radius = 1, Views = () => [SkillViews.Slash("slash_Light")] },
    };

    private static SkillObjectTemplate Arrow(bool isStrafe) => new(() => new Arrow_Projectile { IsStrafeProjectile = isStrafe })
    {
        Radius = 0.3f,
        Views = () => [SkillViews.Flying("arrow"), new TrailView { Width = 0.16f, Duration = 0.12f, Color = TrailColor }],
    };
}
