namespace Quorvane.Social;

/// <summary>
/// Everybody on a board, where there is room the best three in person. The player's row stays at the edge of the list while he
/// stands further up or down.
/// </summary>
internal sealed class RankingBoard : Flow
{
    private readonly Func<Leaderboard> _board;
    private readonly bool _hasPodium;
    private readonly RecycledGrid _rows;
    private readonly Scroll _list;
    private int _ownPlace;

    public RankingBoard(Func<Leaderboard> board, float width, bool hasPodium = true) : base(isRow: false)
    {
        (_board, _hasPodium) = (board, hasPodium);
        _rows = Cells(() => Entries, width, RankingWidgets.RowHeight, entry => RankingWidgets.ItemRanking(entry, () => board().Type, () => IsOwn(entry())));
        _list = Scroll("ranking", Column(_rows).Across(Side.Stretch)
            // The last row can be scrolled out from under the player's.
            .Bound(IsOwnInViewAtTheEnd, static (rows, isInView) => rows.Padded(0, 0, 0, isInView ? 0 : RankingWidgets.RowHeight + 12)));
        this.Spaced(14).Across(Side.Stretch).With(
            hasPodium ? RankingWidgets.Podium(board) : null,
            Group(
                _list.Filling().Bound(() => (board(), Entries.Count, board().Own.rank), (list, _) => list.NowAndNextFrame(ShowOwn))
                    .With(RankingWidgets.MyRanking(board).Wide(width).Pinned(0.5f, 1).ShownWhile(() => !IsOwnInView())),
                Nothing("atlas_main_icon_mainranking", IfEmpty, () => board().Entries.Count == 0).Centred()).Sharing());
    }

    private IReadOnlyList<RankData> Entries => _hasPodium ? _board().BelowPodium : _board().Entries;

    private string IfEmpty() => _board().IsLoading ? "" : _board().IsRead ? Lang.K.main_popup_pvp_emptyrank : Lang.K.main_landing_networkdis_title;

    private bool IsOwn(RankData entry) => entry.numberId == _board().Own.numberId;

    private bool IsOwnInView() => _ownPlace < Entries.Count && _rows.CellOf(_ownPlace) is { } row && row.RectOn(_list) is var place && place.Top > -2 && place.Bottom < _list.Height + 2;

    private bool IsOwnInViewAtTheEnd() => _ownPlace < Entries.Count && _rows.Height - _rows.TopOf(_ownPlace).Y <= _list.Height;

    /// <summary>Opens the list where the player stands, among those whom he can overtake.</summary>
    private void ShowOwn()
    {
        _ownPlace = Entries.TakeWhile(entry => !IsOwn(entry)).Count();
        if (_ownPlace < Entries.Count)
            _rows.Show(_ownPlace);
        else
            _list.Progress = 0;
    }
}
