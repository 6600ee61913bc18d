/*
 * Registers templates for short effects by name, each built from its views and an EffectController
 * that holds its running time.
 */
using Quorvane.Ui;

namespace Quorvane.Skills;

/// <summary>The effects that skills show by name, each at its own place and over by itself.</summary>
internal static class SkillEffects
{
    public static void Register(TemplateStore templates)
    {
        templates.Register("fx_Thunderbolt", effect => Build(effect, 0.4f,
            new ParticleView { Style = new ParticleStyle("bolt_Lightning") { Lifetime = 0.22f, FadeTime = 0.12f }, Order = 9 },
            SkillLooks.Pop("nova_Lightning", 0.8f, isFlat: true)));
        for (var element = SkillAttribute.Fire; element <= SkillAttribute.Dark; element++)
        {
            // A copy for each pass, because the builder may run after the loop has ended;
            // capturing the loop variable itself would then give it the value past Dark.
            var burst = "burst_" + element;
            templates.Register($"fx_{element}_Strike_Explosion", effect => Build(effect, 0.4f, SkillLooks.Pop(burst, 0.4f)));
        }
    }

    private static void Build(SceneObject effect, float seconds, params ReadOnlySpan<View> views)
    {
        foreach (var view in views)
            effect.Add(view);
        effect.Add(new EffectController { time = seconds });
    }
}
