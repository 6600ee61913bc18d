using SkiaSharp;

namespace Quorvane.Core;

public static class SkillAttributeExtensions
{
    public static string GetName(this SkillAttribute element) => Lang.GetStringFromKey($"skill_{element}");

    public static Sprite? GetImage(this SkillAttribute element) =>
        ImageUtil.GetSpriteFromAtlas(AtlasType.main, "main_atlas_equipstone_type_" + element.ToString().ToLowerInvariant());

    public static SKColor GetColor(this SkillAttribute element) => element switch
    {
        SkillAttribute.Fire => new(255, 100, 0),
        SkillAttribute.Ice => new(80, 200, 255),
        SkillAttribute.Lightning => new(170, 170, 255),
        SkillAttribute.Wind => new(100, 255, 180),
        SkillAttribute.Light => new(255, 230, 130),
        SkillAttribute.Dark => new(170, 80, 255),
        _ => SKColors.White,
    };

    /// <summary>The colour where the ground is bright: pale elements are darker there.</summary>
    public static SKColor GetColorForBrightBG(this SkillAttribute element) => element switch
    {
        SkillAttribute.Lightning => new(90, 90, 255),
        SkillAttribute.Wind => new(0, 200, 180),
        SkillAttribute.Light => new(255, 170, 0),
        _ => element.GetColor(),
    };
}
