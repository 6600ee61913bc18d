namespace Quorvane.Social;

/// <summary>Everybody on a board, where there is room the best three in person, and the player once more below.</summary>
internal sealed class RankingBoard : Flow
{
    private readonly Func<Leaderboard> _board;
    private readonly bool _hasPodium;

    public RankingBoard(Func<Leaderboard> board, float width, bool hasPodium = true) : base(isRow: false)
    {
        (_board, _hasPodium) = (board, hasPodium);
        this.Spaced(14).Across(Side.Stretch).With(
            hasPodium ? RankingWidgets.Podium(board) : null,
            Group(
                List("ranking", () => Entries, width, RankingWidgets.RowHeight,
                    entry => RankingWidgets.ItemRanking(entry, () => board().Type, () => IsOwn(entry()))).Filling()
                    .Bound(() => (board(), Entries.Count, board().Own.rank), (list, _) => list.Animate(0, Easing.Linear, _ => ShowOwn(list))),
                Nothing("atlas_main_icon_mainranking", () => board().IsLoading ? "" : Lang.K.main_popup_pvp_emptyrank, () => board().Entries.Count == 0).Centred()).Sharing(),
            RankingWidgets.MyRanking(board).ShownWhile(() => !IsAlone));
    }

    private IReadOnlyList<RankData> Entries => _hasPodium ? _board().BelowPodium : _board().Entries;

    private bool IsAlone => Entries.Count == 1 && IsOwn(Entries[0]);

    private bool IsOwn(RankData entry) => entry.numberId == _board().Own.numberId;

    /// <summary>Opens the list where the player stands, among those whom he can overtake.</summary>
    private void ShowOwn(Scroll list)
    {
        var place = Entries.TakeWhile(entry => !IsOwn(entry)).Count();
        if (place < Entries.Count)
            ((RecycledGrid)list.Content).Show(place);
        else
            list.Progress = 0;
    }
}
