namespace Quorvane.Backend;

/// <summary>How a board is shown: most are known by the content that they belong to.</summary>
public static class RankTypeExtensions
{
    private static readonly Dictionary<RankType, ViewLocale> Contents = new()
    {
        [RankType.Stage] = ViewLocale.Main,
        [RankType.Catacomb] = ViewLocale.DungeonCatacomb,
        [RankType.GoldTemple] = ViewLocale.DungeonGoldTemple,
        [RankType.Arsenal] = ViewLocale.DungeonArsenal,
        [RankType.Mine] = ViewLocale.DungeonMine,
        [RankType.Challenge] = ViewLocale.MainPopupChallenge,
    };

    public static string GetRankName(this RankType rankType) =>
        rankType is RankType.Stage ? Lang.K.main_popup_ranking_stage
        : Contents.TryGetValue(rankType, out var content) ? content.GetName()
        : rankType.ToString();

    public static Sprite? GetRankImage(this RankType rankType) =>
        Contents.TryGetValue(rankType, out var content) ? content.GetImage() : ImageUtil.GetSpriteFromAtlas(AtlasType.main, rankType.ToString());
}
