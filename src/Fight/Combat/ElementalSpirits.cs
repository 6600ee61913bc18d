namespace Quorvane.Combat;

/// <summary>The spirit of one element that accompanies the hero.</summary>
public sealed class ElementalSpirits : Component
{
    private string _useEffect = "";

    public SkillAttribute SkillAttribute { get; private set; } = SkillAttribute.None;

    public void InitSpirit(SkillAttribute skillAttribute)
    {
        SkillAttribute = skillAttribute;
        _useEffect = "fx_Use_" + skillAttribute;
        Object.Add(new SpriteView { Sprite = "Spirit_" + skillAttribute, Size = 0.3f, Offset = new Vector3(0, 0.6f, 0), Order = HeroTemplate.Order });
    }

    /// <summary>Lights up when a skill of its element is cast.</summary>
    public void ShowUseSkillEffect() => PooledEffect.ShowOn(Object, _useEffect);
}

/// <summary>The relic that the hero carries.</summary>
public sealed class RelicObject : Component
{
    public void ShowUseSkillEffect() => PooledEffect.ShowOn(Object, "fx_UseSkill");
}

internal static class PooledEffect
{
    public static void ShowOn(SceneObject parent, string name)
    {
        if (ObjectPoolManager.Instance.GetObject(name) is not { } effect)
            return;
        effect.SetParent(parent, keepWorldPosition: false);
        (effect.LocalPosition, effect.LocalScale) = (Vector3.Zero, Vector3.One);
        effect.Get<ParticleView>()!.Order = HeroTemplate.Order + 1;
        effect.IsActive = true;
    }
}
