namespace Quorvane.Skills;

/// <summary>Effects that play by themselves at a place in the field.</summary>
internal static class SkillVfx
{
    public static void Show(string name, Vector3 place, float scale = 1)
    {
        if (ObjectPoolManager.Instance.GetVfxObject(name) is not { } effect)
            return;
        (effect.Position, effect.LocalScale) = (place, new Vector3(scale));
        effect.IsActive = true;
    }
}
