namespace Quorvane.Social;

/// <summary>Everybody on a board, where there is room the best three in person, and the player once more below.</summary>
internal sealed class RankingBoard : Flow
{
    public RankingBoard(Func<Leaderboard> board, float width, bool hasPodium = true) : base(isRow: false) => this.Spaced(14).Across(Side.Stretch).With(
        hasPodium ? RankingWidgets.Podium(board) : null,
        Group(
            List("ranking", () => board().Entries, width, RankingWidgets.RowHeight,
                entry => RankingWidgets.ItemRanking(entry, () => board().Type, () => entry().numberId == board().Own.numberId)).Filling()
                .Bound(board, static (list, _) => list.Progress = 0),
            Label("rankEmpty", () => board().IsLoading ? "" : Lang.K.main_popup_pvp_emptyrank).Coloured(Palette.Muted).Centred()
                .ShownWhile(() => board().Entries.Count == 0)).Sharing(),
        RankingWidgets.MyRanking(board));
}
