namespace Quorvane.Skills;

/// <summary>The objects of the four weapons and of the skills that hang below them.</summary>
internal static class WeaponTemplates
{
    private const float WeaponSize = 0.75f;

    public static readonly Dictionary<string, SkillObjectTemplate> All = new()
    {
        ["Sword_Object"] = new(() => new Sword_Object()) { Look = () => [Weapon("Sword"), new TrailView { IsGrowing = false, Width = 0.9f }] },
    };

    private static SpriteView Weapon(string sprite) => new() { Sprite = sprite, Size = WeaponSize };
}
