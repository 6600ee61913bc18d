namespace Quorvane.Core;

public static class PvpTierExtensions
{
    public static string GetName(this PvpTier tier) => Lang.GetStringFromKey($"pvptier_{tier}");

    public static Sprite? GetImage(this PvpTier tier) => ImageUtil.GetSpriteFromAtlas(AtlasType.main, $"Icon_GradeBadge_{tier}");
}
