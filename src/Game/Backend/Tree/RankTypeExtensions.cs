namespace Quorvane.Backend;

/// <summary>A board's name and icon, mostly those of its content.</summary>
public static class RankTypeExtensions
{
    public static string GetRankName(this RankType rankType) =>
        rankType is RankType.Stage ? Lang.K.main_popup_ranking_stage
        : ContentOf(rankType) is { } content ? content.GetName()
        : rankType.ToString();

    public static Sprite? GetRankImage(this RankType rankType) =>
        ContentOf(rankType) is { } content ? content.GetImage() : ImageUtil.GetSpriteFromAtlas(AtlasType.main, rankType.ToString());

    private static ViewLocale? ContentOf(RankType rankType) => rankType switch
    {
        RankType.Stage => ViewLocale.Main,
        RankType.Challenge => ViewLocale.MainPopupChallenge,
        _ => Dungeon.Find(rankType)?.Locale,
    };
}
