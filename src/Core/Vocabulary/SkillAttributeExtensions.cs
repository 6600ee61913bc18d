namespace Quorvane.Core;

public static class SkillAttributeExtensions
{
    public const int ElementCount = 6;

    public static string GetName(this SkillAttribute element) => Lang.GetStringFromKey($"skill_{element}");

    public static Sprite? GetImage(this SkillAttribute element) =>
        ImageUtil.GetSpriteFromAtlas(AtlasType.main, "main_atlas_equipstone_type_" + element.ToString().ToLowerInvariant());
}
