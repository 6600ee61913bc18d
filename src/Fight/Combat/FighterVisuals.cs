namespace Quorvane.Combat;

/// <summary>Visual effects that fighters show by name.</summary>
public static class FighterVisuals
{
    private const float Endless = float.PositiveInfinity;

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
        ("Revive", 1.3f, 1.5f, [Flash with { StartSize = 1.8f, EndSize = 1.8f }, Healing with { Burst = 8 }], false),
        ("Fx_Stun", 0, 0, [Stars], false),
        ("fx_Levelup", 0.8f, 1.5f, [Flash with { StartSize = 1.6f, EndSize = 1.6f }, Circle with { StartSize = 2, EndSize = 2 }], true),
        ("Fx_UltimateActivate", 0.8f, 2, [Flash with { StartSize = 2.4f, EndSize = 2.4f, Lifetime = 0.6f }], true),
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
        templates.Register("Shield", effect => BuildSprite(effect, "guard", Vector3.Zero));
        templates.Register("Revive_Mark", effect => BuildSprite(effect, "revive_mark", new Vector3(-1.8f, 1.4f, 0)));
    }

    private static void BuildParticles(SceneObject effect, float seconds, float height, ParticleStyle[] styles, bool isUnscaled)
    {
        foreach (var style in styles)
        {
            var offset = style.IsFlat ? Vector3.Zero : new Vector3(0, height, 0);
            effect.Add(new ParticleView { Style = style, IsUnscaled = isUnscaled, Offset = offset, Order = style.IsFlat ? 0 : 1 });
        }
        effect.Add(new EffectController { Time = seconds });
    }

    private static void BuildSprite(SceneObject effect, string sprite, Vector3 offset)
    {
        effect.Add(new SpriteView { Sprite = sprite, Order = 1, Offset = offset });
        effect.Add<EffectController>();
    }
}
