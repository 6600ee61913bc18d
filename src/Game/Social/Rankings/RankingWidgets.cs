namespace Quorvane.Social;

internal static class RankingWidgets
{
    public const float RowHeight = 108;

    public const int PodiumPlaces = 3;

    private static readonly string[] Medals = ["Icon_GradeBadge_Gold", "Icon_GradeBadge_Silver", "Icon_GradeBadge_Bronze"];

    /// <summary>The top three as figures, the first in the middle.</summary>
    public static Flow Podium(Func<Leaderboard> board) =>
        Row(PodiumPlace(board, 1, 200, 120), PodiumPlace(board, 0, 230, 152), PodiumPlace(board, 2, 200, 100))
            .Spaced(2).Along(Align.Middle).Across(Align.End).Padded(16, 16, 16, 12).OnWell().ShownWhile(() => board().Entries.Count >= PodiumPlaces)
            .WithEqualTextSize("txtRanker", 26, 240);

    /// <summary>A rank, portrait, name and score. Pressing it opens the profile.</summary>
    public static UIButton ItemRanking(Func<RankData> entry, Func<RankType> type, Func<bool> isOwn) => Touchable(
        "btnUserInfo", () => UserInfoPopupPresenter.Show(entry().numberId),
        Group(
            Icon(() => Medals[Math.Clamp(entry().rank, 1, Medals.Length) - 1], 76).Centered().ShownWhile(() => entry().rank is > 0 and <= PodiumPlaces),
            Label("txtRank", () => entry().rank, static rank => rank > 0 ? $"{rank}" : "-").Styled(TextStyles.Name).Sized(38).Centered()
                .ShownWhile(() => entry().rank is < 1 or > PodiumPlaces)).Sized(110, 80),
        PortraitWidgets.Portrait(entry, 84),
        Label("txtPlayerName", () => entry().name ?? "").Left().Colored(() => isOwn() ? Palette.Value : Palette.Cream).Sharing(),
        Score(entry, type)).Spaced(16).Padded(12, 8, 30, 8).OnCard();

    /// <summary>The player's own row outside the list. The border sets it apart from the one inside.</summary>
    public static UIButton MyRanking(Func<Leaderboard> board) =>
        ItemRanking(() => board().Own, () => board().Type, static () => true).High(RowHeight).Named("myRanking")
            .With(new Box(default, 24) { Border = 5, BorderColor = Palette.Value }.Filling());

    /// <summary>The badge of a rating's arena tier.</summary>
    public static Image TierBadge(Func<long> rating, float size) => TierBadge(() => PvpTierTable.GetTier(rating()), size);

    public static Image TierBadge(Func<PvpTier> tier, float size) =>
        new Image().Sized(size, size).Bound(tier, static (badge, tier) => badge.Sprite = tier.GetImage()?.Name ?? "");

    private static Flow Score(Func<RankData> entry, Func<RankType> type) => Row(
        TierBadge(() => entry().score, 60).ShownWhile(() => type() is RankType.PvP),
        Icon("ItemIcon_Star_Gold", 46).ShownWhile(() => type() is RankType.Challenge),
        Label("txtScore", () => (Type: type(), entry().score), static result => TextOf(result.Type, result.score)).Styled(TextStyles.Button).Right())
        .Spaced(12);

    private static UIButton PodiumPlace(Func<Leaderboard> board, int index, float size, float stepHeight)
    {
        RankData? Entry() => index < board().Entries.Count ? board().Entries[index] : null;
        return Touchable("btnShowInfo", () => UserInfoPopupPresenter.Show(Entry()!.numberId), Column(
            Group(
                new FigureImage().Filling().Bound(Entry, static (figure, entry) => figure.Show(entry)),
                Icon(Medals[index], 76).Pinned(0, 1)).Sized(size, size),
            Column(
                Label("txtRanker", () => Entry()?.name ?? ""),
                Label("txtRankerScore", () => (board().Type, Entry()?.score), static result => TextOf(result.Type, result.score ?? 0))
                    .Styled(TextStyles.Button).Colored(Palette.Value))
                .Spaced(0).Padded(8, 12, 8, 8).Along(Align.Start).OnCard().Sized(258, stepHeight))
            .Spaced(-12).Wide(258));
    }

    private static string TextOf(RankType type, long score) => type switch
    {
        RankType.Stage => Main.Instance.Get<StageManager>().GetIntToChapterAndWave((int)score) is var (chapter, wave)
            ? Main.Instance.Get<StageManager>().GetStageString(chapter, wave, showProgressScore: true)
            : "",
        RankType.RuneDungeon => BigNumber.LongScoreToString(score),
        _ => $"{score}",
    };
}
