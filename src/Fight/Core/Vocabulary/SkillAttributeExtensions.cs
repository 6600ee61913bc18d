using SkiaSharp;

namespace Quorvane.Core;

public static class SkillAttributeExtensions
{
    public static string GetName(this SkillAttribute element) => Lang.GetStringFromKey($"skill_{element}");

    public static Sprite? GetImage(this SkillAttribute element) =>
        ImageUtil.GetSpriteFromAtlas(AtlasType.main, "main_atlas_equipstone_type_" + element.ToString().ToLowerInvariant());

    /// <summary>The colour where the ground is bright: pale elements are darker there.</summary>
    public static SKColor GetColorForBrightBG(this SkillAttribute element) => element switch
    {
        SkillAttribute.Lightning => new(90, 90, 255),
        SkillAttribute.Wind => new(0, 200, 180),
        SkillAttribute.Light => new(255, 170, 0),
        SkillAttribute.None => SKColors.White,
        _ => ElementColours.Of(element).Main,
    };
}
