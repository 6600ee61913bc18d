namespace Quorvane.Social;

/// <summary>The final reward of each rank, for rush events and the rune dungeon. The player's own rank is lit, and repeated below.</summary>
internal sealed class PanelRushEventRankReward : Flow
{
    private const float RowHeight = 140;
    private const float RewardSize = 100;

    public PanelRushEventRankReward(Func<IReadOnlyList<RankRangeReward>> rewards, Func<Leaderboard> board)
        : base(isRow: false) => this.Spaced(14).Across(Align.Stretch).With(
            List("grid", rewards, InnerWidth, RowHeight, range => Row(
                Label("txtRanking", range, static range => TextOf(range)).Styled(TextStyles.Name).Left()
                    .Colored(() => range().Contains(board().Own.rank) ? Palette.Value : Palette.Cream).Sharing(),
                ItemRow(() => range().Reward, RewardSize)).Spaced(24).Padded(36, 12).OnCard()).Sharing(),
            RankingWidgets.MyRanking(board));

    private static string TextOf(RankRangeReward range) => range switch
    {
        { MaxRank: int.MaxValue } => $"{range.MinRank}~",
        _ when range.MinRank == range.MaxRank => $"{range.MinRank}",
        _ => $"{range.MinRank}–{range.MaxRank}",
    };
}
