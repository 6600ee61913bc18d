/*
 * Shows a ranking under two tabs: the leaders above the full board, and the rewards by rank.
 * InitRank hands over the board and the rewards, Build lays out both pages, and the selected tab
 * decides which is visible.
 */
namespace Quorvane.Contents;

/// <summary>The board of a content with its leaders in person, and what each place on it is worth.</summary>
public sealed class Popup_ContentRanking : Popup
{
    private const float Inner = EventWidgets.Inner;
    private const int Leaders = 3;

    private readonly TabButtonGroup _tabs = new();
    private RushLeaderboard _board = new();
    private IReadOnlyList<RankRangeReward> _rewards = [];

    /// <summary>
    /// Must come before Build, which passes the present board object to the list; a board set later
    /// would reach only the leaders and the own rank.
    /// </summary>
    internal void InitRank(RushLeaderboard board, IReadOnlyList<RankRangeReward> rankRewards) => (_board, _rewards) = (board, rankRewards);

    protected override Node Build()
    {
        _tabs.Tab("tabLeaderBoard", static () => Lang.K.main_popup_rushevent_tab_ranking).Tab("tabRankReward", static () => Lang.K.main_popup_rushevent_tab_rankreward);
        return Frame(static () => Lang.K.main_popup_ranking_title,
            _tabs.Sized(Inner, 112),
            Group(
                Column(
                    Row(Leader(1, 210), Leader(0, 270), Leader(2, 210)).Spaced(12).Along(Side.Middle).Across(Side.End).Padded(16, 20).OnWell()
                        .ShownWhile(() => _board.Entries.Count >= Leaders),
                    new PanelRushEventLeaderBoard(_board).Sharing()).Spaced(16).Across(Side.Stretch).Filling().ShownWhile(() => _tabs.Selected.Value == 0),
                new PanelRushEventRankReward(() => _rewards, () => _board.OwnRank).Filling().ShownWhile(() => _tabs.Selected.Value == 1)).Sized(Inner, 1180),
            CloseButton(Close));
    }

    protected override void Opening() => _tabs.Select(0);

    private Flow Leader(int place, float size) => Column(
        new FigureImage().Sized(size, size).Bound(() => LeaderAt(place)?.numberId ?? 0, static (figure, id) => figure.Character = Knights.IsKnight(id) ? Knights.FigureOf(id) : "Tuskel"),
        Label("txtRanker", () => LeaderAt(place)?.name ?? "").Sized(28).Wide(250)).Spaced(6);

    /// <summary>
    /// Null past the end of the board, which the figure reads as number 0 and the label as an empty
    /// name.
    /// </summary>
    private RankData? LeaderAt(int place) => place < _board.Entries.Count ? _board.Entries[place] : null;
}
