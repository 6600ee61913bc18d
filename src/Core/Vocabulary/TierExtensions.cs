using Engine.Text;
using SkiaSharp;

namespace Quorvane.Core;

public static class TierExtensions
{
    public static string GetName(this Tier tier) => Lang.GetStringFromKey("main_tier_" + LowerName(tier));

    public static Sprite? GetImage(this Tier tier) =>
        ImageUtil.GetSpriteFromAtlas(AtlasType.common, "atlas_grade_" + LowerName(tier));

    public static string GetColorString(this Tier tier) => tier switch
    {
        Tier.D => "#B4B4B4",
        Tier.C => "#08DE00",
        Tier.B => "#0089F3",
        Tier.A => "#B523FF",
        Tier.S => "#FFD22D",
        Tier.SS => "#FF7500",
        Tier.SSS => "#FF0800",
        _ => "#FFFFFF",
    };

    /// <summary>For text: the same color, light enough to read on a panel.</summary>
    public static string GetTextColor(this Tier tier) => tier switch
    {
        Tier.D => "#D6DAE0",
        Tier.B => "#5AB6FF",
        Tier.A => "#D08BFF",
        Tier.SS => "#FF9240",
        Tier.SSS => "#FF6459",
        _ => tier.GetColorString(),
    };

    public static SKColor GetColor(this Tier tier) => ParseColor(tier.GetColorString());

    /// <summary>Reads #RRGGBB or #RRGGBBAA; anything else is white.</summary>
    public static SKColor ParseColor(string html) => RichText.TryParseColor(html, out var color) ? color : SKColors.White;

    private static string LowerName(Tier tier) => tier.ToString().ToLowerInvariant();
}
