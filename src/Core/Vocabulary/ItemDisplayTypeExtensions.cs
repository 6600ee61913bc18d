namespace Quorvane.Core;

public static class ItemDisplayTypeExtensions
{
    public static string GetName(this ItemDisplayType display) => Lang.GetStringFromKey($"item_display_{display}");

    public static string GetDescription(this ItemDisplayType display) => Lang.GetStringFromKey($"item_display_desc_{display}");

    public static Sprite? GetImage(this ItemDisplayType display) => ImageUtil.GetSpriteFromAtlas(AtlasType.main,
        display is ItemDisplayType.MonthlyPassExp ? "atlas_icon_pass_exp" : $"atlas_main_icon_{display}");

    public static Tier GetTier(this ItemDisplayType display) => display is ItemDisplayType.MonthlyPassExp ? Tier.A : Tier.D;
}
