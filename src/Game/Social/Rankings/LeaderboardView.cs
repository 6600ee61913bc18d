namespace Quorvane.Social;

/// <summary>
/// The entries of a board, with the top three on a podium if there is room. The player's row is pinned to the list's edge while scrolled out of view.
/// </summary>
internal sealed class LeaderboardView : Flow
{
    private readonly Func<Leaderboard> _board;
    private readonly bool _hasPodium;
    private readonly RecycledGrid _rows;
    private readonly Scroll _list;
    private int _ownIndex;

    public LeaderboardView(Func<Leaderboard> board, float width, bool hasPodium = true) : base(isRow: false)
    {
        (_board, _hasPodium) = (board, hasPodium);
        _rows = Cells(() => Entries, width, RankingWidgets.RowHeight, entry => RankingWidgets.ItemRanking(entry, () => board().Type, () => IsOwn(entry())));
        _list = Scroll("ranking", Column(_rows).Across(Align.Stretch)
            // Lets the last row scroll clear of the player's pinned one.
            .Bound(IsOwnInViewAtTheEnd, static (rows, isInView) => rows.Padded(0, 0, 0, isInView ? 0 : RankingWidgets.RowHeight + 12)));
        this.Spaced(14).Across(Align.Stretch).With(
            hasPodium ? RankingWidgets.Podium(board) : null,
            Group(
                _list.Filling().Bound(() => (board(), Entries.Count, board().Own.rank), (list, _) => list.NowAndNextFrame(ScrollToOwn))
                    .With(RankingWidgets.MyRanking(board).Wide(width).Pinned(0.5f, 1).ShownWhile(() => !IsOwnInView())),
                EmptyState("atlas_main_icon_mainranking", EmptyText, () => board().Entries.Count == 0).Centered()).Sharing());
    }

    private IReadOnlyList<RankData> Entries => _hasPodium ? _board().BelowPodium : _board().Entries;

    private string EmptyText() => _board().IsLoading ? "" : _board().IsLoaded ? Lang.K.main_popup_pvp_emptyrank : Lang.K.main_landing_networkdis_title;

    private bool IsOwn(RankData entry) => entry.numberId == _board().Own.numberId;

    private bool IsOwnInView() => _ownIndex < Entries.Count && _rows.CellOf(_ownIndex) is { } row
        && row.RectOn(_list) is var bounds && bounds.Top > -2 && bounds.Bottom < _list.Height + 2;

    private bool IsOwnInViewAtTheEnd() => _ownIndex < Entries.Count && _rows.Height - _rows.OffsetOf(_ownIndex).Y <= _list.Height;

    /// <summary>Scrolls to the player's row, or to the top if he has none.</summary>
    private void ScrollToOwn()
    {
        _ownIndex = Entries.TakeWhile(entry => !IsOwn(entry)).Count();
        if (_ownIndex < Entries.Count)
            _rows.ShowInMiddle(_ownIndex);
        else
            _list.Progress = 0;
    }
}
