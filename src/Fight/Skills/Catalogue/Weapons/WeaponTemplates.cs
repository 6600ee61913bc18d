namespace Quorvane.Skills;

/// <summary>The objects of the four weapons.</summary>
internal static class WeaponTemplates
{
    private const float WeaponSize = 0.75f;

    public static readonly Dictionary<string, SkillObjectTemplate> All = new()
    {
        ["Sword_Object"] = new(() => new Sword_Object()) { Views = () => [Weapon("Sword")] },
        ["Bow_Object"] = new(() => new Bow_Object()) { Views = () => [Weapon("Bow", isTurnedLeft: true)] },
        ["Dagger_Object"] = new(() => new Dagger_Object()) { Views = () => [Weapon("Dagger")] },
        ["Shield_Object"] = new(() => new Shield_Object()) { Views = () => [Weapon("Shield")] },
        ["ChainSawWeapon_SkillObject"] = new(() => new ChainSawWeapon_SkillObject())
        {
            Radius = 0.8f,
            Views = () => [SkillViews.Turning("slash_Steel", 1440, 0.8f * SkillViews.SlashRadius)],
        },
    };

    private static SpriteView Weapon(string sprite, bool isTurnedLeft = false) =>
        new() { Sprite = sprite, Size = WeaponSize, Stretch = new Vector2(isTurnedLeft ? -1 : 1, 1) };
}
