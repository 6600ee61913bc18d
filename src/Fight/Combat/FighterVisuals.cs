using SkiaSharp;

namespace Quorvane.Combat;

/// <summary>Visual effects that fighters show by name. Those that follow a body are made for one of size 1, and grow with it.</summary>
public static class FighterVisuals
{
    private const float Endless = float.PositiveInfinity;

    /// <summary>Leaves some air around the body.</summary>
    private const float BubbleSize = 1.1f;

    private static readonly ParticleStyle Flash = ParticleStyle.Pop("burst_Light");

    private static readonly ParticleStyle Healing = new("heal")
    {
        Burst = 2,
        Rate = 9,
        Duration = 0.6f,
        Lifetime = 0.6f,
        Radius = 0.7f,
        RiseSpeed = 2.2f,
        StartSize = 0.5f,
        EndSize = 0.3f,
    };

    private static readonly ParticleStyle Stars = new("stun")
    {
        Rate = 5,
        Duration = Endless,
        Lifetime = 0.6f,
        Radius = 0.6f,
        StartSize = 0.8f,
        EndSize = 0.5f,
        EndRotation = 120,
    };

    private static readonly ParticleStyle Circle = new("ring") { IsFlat = true, Lifetime = 0.25f, GrowTime = 0.2f };

    /// <summary>Some play while game time stands still, so they use real time.</summary>
    private static readonly (string Name, float Seconds, float Height, ParticleStyle[] Styles, bool IsUnscaled)[] Effects =
    [
        ("FxHit", 0.35f, 0, [Flash with { StartSize = 0.35f, EndSize = 0.35f }], false),
        ("Heal", 1.3f, 1, [Healing], false),
        ("Revive", 1.3f, 1, [Flash with { StartSize = 1.1f, EndSize = 1.1f }, Healing with { Burst = 8 }], false),
        ("Fx_Stun", 0, 0, [Stars], false),
        ("fx_Levelup", 0.8f, 1, [Flash, Circle with { StartSize = 1.25f, EndSize = 1.25f }], true),
        ("Fx_UltimateActivate", 0.8f, 1.25f, [Flash with { StartSize = 1.5f, EndSize = 1.5f, Lifetime = 0.6f }], true),
        ("fx_UseSkill", 0.35f, 0, [Flash with { StartSize = 0.6f, EndSize = 0.6f }], false),
    ];

    public static void Register(TemplateStore templates)
    {
        foreach (var (name, seconds, height, styles, isUnscaled) in Effects)
            templates.Register(name, effect => BuildParticles(effect, seconds, height, styles, isUnscaled));
        for (var element = SkillAttribute.Fire; element <= SkillAttribute.Dark; element++)
        {
            var burst = ParticleStyle.Pop("burst_" + element) with { StartSize = 0.4f, EndSize = 0.4f };
            templates.Register("fx_Use_" + element, effect => BuildParticles(effect, 0.35f, 0, [burst], false));
        }
        templates.Register("Shield", effect => BuildSprite(effect, new SpriteView { Sprite = "guard", Size = BubbleSize }));
        templates.Register("fx_AbsorbDamage", effect => BuildSprite(effect, Bubble(new SKColor(80, 200, 255))));
        templates.Register("fx_Invincible", effect => BuildSprite(effect, Bubble(new SKColor(255, 220, 90))));
        templates.Register("Revive_Mark",
            effect => BuildSprite(effect, new SpriteView { Sprite = "revive_mark", Size = 0.6f, Offset = new Vector3(-1.3f, 1, 0) }));
    }

    private static SpriteView Bubble(SKColor color) => new() { Sprite = "bubble", Size = BubbleSize, Tint = color };

    private static void BuildParticles(SceneObject effect, float seconds, float height, ParticleStyle[] styles, bool isUnscaled)
    {
        foreach (var style in styles)
        {
            var offset = style.IsFlat ? Vector3.Zero : new Vector3(0, height, 0);
            effect.Add(new ParticleView { Style = style, IsUnscaled = isUnscaled, Offset = offset, Order = style.IsFlat ? 0 : 1 });
        }
        effect.Add(new EffectController { Time = seconds });
    }

    private static void BuildSprite(SceneObject effect, SpriteView sprite)
    {
        sprite.Order = 1;
        effect.Add(sprite);
        effect.Add<EffectController>();
    }
}
