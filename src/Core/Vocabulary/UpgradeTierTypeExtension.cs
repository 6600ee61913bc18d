namespace Quorvane.Core;

public static class UpgradeTierTypeExtension
{
    public static string GetName(this UpgradeTierType tier) => Lang.GetStringFromKey($"growth_{tier}");

    public static Sprite? GetImage(this UpgradeTierType tier) =>
        ImageUtil.GetSpriteFromAtlas(AtlasType.main, $"Icon_GradeBadge_{tier}");
}
