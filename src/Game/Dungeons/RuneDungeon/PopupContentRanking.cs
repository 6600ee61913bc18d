namespace Quorvane.Dungeons;

/// <summary>The board of a content with its leaders in person, and what each place on it is worth.</summary>
public sealed class PopupContentRanking : Popup
{
    private readonly TabButtonGroup _tabs = new();
    private Leaderboard _board = null!;
    private IReadOnlyList<RankRangeReward> _rewards = [];

    internal void InitRank(Leaderboard board, IReadOnlyList<RankRangeReward> rankRewards) => (_board, _rewards) = (board, rankRewards);

    protected override Node Build()
    {
        _tabs.Tab("tabLeaderBoard", static () => Lang.K.main_popup_rushevent_tab_ranking).Tab("tabRankReward", static () => Lang.K.main_popup_rushevent_tab_rankreward);
        return Frame(static () => Lang.K.main_popup_ranking_title,
            _tabs.Sized(Inner, 112),
            Group(
                new RankingBoard(() => _board, Inner).Filling().ShownWhile(() => _tabs.Selected.Value == 0),
                new PanelRushEventRankReward(() => _rewards, () => _board).Filling().ShownWhile(() => _tabs.Selected.Value == 1)).Sized(Inner, 1180),
            CloseButton(Close));
    }

    protected override void Opening() => _tabs.Select(0);
}
