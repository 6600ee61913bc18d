namespace Quorvane.Skills;

/// <summary>Visual effects that skills show by name, one-shot or attached to a fighter.</summary>
public static class SkillVisuals
{
    private const float SlashSeconds = 0.18f;
    private const float MarkHeight = 3.4f;

    /// <summary>Plays a one-shot effect.</summary>
    public static void Show(string name, Vector3 position, float scale = 1, float yaw = 0)
    {
        if (ObjectPoolManager.Instance.GetVfxObject(name) is not { } effect)
            return;
        (effect.Position, effect.LocalScale, effect.Yaw) = (position, new Vector3(scale), yaw);
        effect.IsActive = true;
    }

    public static void Register(TemplateStore templates)
    {
        templates.Register("fx_Thunderbolt", effect => Build(effect, 0.4f,
            new ParticleView { Style = new ParticleStyle("bolt_Lightning") { Lifetime = 0.22f, FadeTime = 0.12f }, Order = 9 },
            SkillViews.Pop("nova_Lightning", 0.8f, isFlat: true)));
        templates.Register("Chainlightning_Hit", effect => Build(effect, 0.4f, SkillViews.Pop("burst_Lightning", 0.6f)));
        templates.Register("fx_Use_Sword", effect => Build(effect, 0.4f, SkillViews.Pop("ring_Light", 0.5f, isFlat: true)));
        templates.Register("fx_Slash_None", effect => Build(effect, SlashSeconds, SkillViews.Slash("slash_Steel", 1)));
        templates.Register("CounterDark", effect => Build(effect, 0.6f, SkillViews.Pop("ring_Dark", isFlat: true), SkillViews.Pop("burst_Dark", 0.7f)));
        templates.Register("RecoveryRecoil", effect => Build(effect, 0.4f, SkillViews.Pop("burst_Light", 0.5f)));
        templates.Register("CC_Damage", effect => Build(effect, 0.6f, SkillViews.Pop("ring_Dark", 0.7f, isFlat: true)));
        templates.Register("Berserker", effect => effect.Add(SkillViews.Rising("burst_Fire", 12)));
        templates.Register("EQ_Bleed", effect => effect.Add(SkillViews.Falling("blood", 8, height: 1.4f, radius: 0.5f)));
        templates.Register("EQ_MoriboundDamageReduce", effect => effect.Add(SkillViews.OnGround("ring_Light")));
        templates.Register("fx_WindOfRenewal", effect => effect.Add(SkillViews.Rising("burst_Wind", 10)));
        templates.Register("DualistCrownMark", effect => effect.Add(Mark("Crown")));
        templates.Register("MarkOfLight_Mark", effect => effect.Add(Mark("burst_Light")));
        templates.Register("CurseOfExplosion_Mark", effect => effect.Add(Mark("burst_Dark")));
        for (var element = SkillAttribute.Fire; element <= SkillAttribute.Dark; element++)
        {
            var burst = "burst_" + element;
            templates.Register($"fx_{element}_Strike_Explosion", effect => Build(effect, 0.4f, SkillViews.Pop(burst, 0.4f)));
            var slash = "slash_" + element;
            templates.Register("fx_Slash_" + element, effect => Build(effect, SlashSeconds, SkillViews.Slash(slash, 1)));
        }
    }

    /// <summary>Stays above its bearer's head.</summary>
    private static SpriteView Mark(string sprite) => new() { Sprite = sprite, Size = 0.22f, Offset = new Vector3(0, MarkHeight, 0), Order = 2 };

    private static void Build(SceneObject effect, float seconds, params ReadOnlySpan<View> views)
    {
        foreach (var view in views)
            effect.Add(view);
        effect.Add(new EffectController { Time = seconds });
    }
}
