namespace Quorvane.Core;

public static class EventCurrencyTypeExtensions
{
    public static string GetName(this EventCurrencyType currency) => Lang.GetStringFromKey($"currency_{currency}");

    public static Sprite? GetImage(this EventCurrencyType currency) =>
        ImageUtil.GetSpriteFromAtlas(AtlasType.main, "atlas_main_icon_" + currency.ToString().ToLowerInvariant());

    public static Tier GetTier(this EventCurrencyType currency) => Tier.A;
}
