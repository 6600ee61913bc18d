namespace Quorvane.Core;

public static class StatueTypeExtensions
{
    public static string GetStatueName(this StatueType statue) => Lang.GetStringFromKey($"statue_{statue}");

    public static string GetStatueDesc(this StatueType statue) => Lang.GetStringFromKey($"statue_desc_{statue}");

    public static Sprite? GetImage(this StatueType statue) => ImageUtil.GetSpriteFromAtlas(AtlasType.main, $"Statue_{statue}");
}
