using static Quorvane.Events.EventWidgets;

namespace Quorvane.Events;

/// <summary>What each place on the board is worth in the end; the player's own is lit.</summary>
internal sealed class PanelRushEventRankReward : Flow
{
    private const float RowHeight = 140;
    private const float RewardSize = 100;

    public PanelRushEventRankReward(Func<IReadOnlyList<RankRangeReward>> rewards, Func<int> ownRank) : base(isRow: false) => this.Across(Side.Stretch).With(
        List("grid", rewards, Inner, RowHeight, range => Row(
            Label("txtRanking", range, static now => TextOf(now)).Styled(TextStyles.Name).Left()
                .Coloured(() => range().MinRank <= ownRank() && ownRank() <= range().MaxRank ? Palette.Value : Palette.Cream).Sharing(),
            Rewards(() => range().Reward, RewardSize)).Spaced(24).Padded(36, 12).OnCard()).Sharing().WhenShown(static list => list.Progress = 0));

    private static string TextOf(RankRangeReward range) => range switch
    {
        { MaxRank: int.MaxValue } => $"{range.MinRank}~",
        _ when range.MinRank == range.MaxRank => $"{range.MinRank}",
        _ => $"{range.MinRank}~{range.MaxRank}",
    };
}

/// <summary>All players of the event by their scores, the player himself once more below.</summary>
internal sealed class PanelRushEventLeaderBoard : Flow
{
    private const float RowHeight = 108;

    private static readonly string[] _medals = ["Icon_GradeBadge_Gold", "Icon_GradeBadge_Silver", "Icon_GradeBadge_Bronze"];

    public PanelRushEventLeaderBoard(RushLeaderboard board, float width = Inner) : base(isRow: false) => this.Spaced(16).Across(Side.Stretch).With(
        Group(
            List("grid", () => board.Entries, width, RowHeight, entry => ItemRanking(entry, board)).Filling().WhenShown(static list => list.Progress = 0),
            Label("txtEmpty", static () => Lang.K.main_popup_rushevent_rank_unrank).Coloured(Palette.Muted).Centred().ShownWhile(() => board.Entries.Count == 0)).Sharing(),
        ItemRanking(() => board.Own!, board).High(RowHeight).Named("myRanking").ShownWhile(() => board.Own is not null))
        .WhenShown(_ => board.Merge());

    private static Flow ItemRanking(Func<RankData> entry, RushLeaderboard board) => Row(
        Group(
            Icon(() => _medals[Math.Clamp(entry().rank, 1, _medals.Length) - 1], 76).Centred().ShownWhile(() => entry().rank <= _medals.Length),
            Label("txtRank", () => entry().rank, static rank => $"{rank}").Styled(TextStyles.Name).Centred().ShownWhile(() => entry().rank > _medals.Length)).Sized(96, 80),
        Label("txtNickname", () => entry().name ?? "").Left().Coloured(() => entry() == board.Own ? Palette.Value : Palette.Cream).Sharing(),
        Label("txtScore", () => entry().score, static score => BigNumber.FromLongScore(score).GetUnitString(0)).Styled(TextStyles.Button).Right())
        .Spaced(20).Padded(20, 10, 36, 10).OnCard();
}
