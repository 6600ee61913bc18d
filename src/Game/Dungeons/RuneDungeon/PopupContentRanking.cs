namespace Quorvane.Dungeons;

/// <summary>A content's leaderboard with a podium, and the reward of each rank.</summary>
public sealed class PopupContentRanking : Popup
{
    private readonly TabButtonGroup _tabs = new();
    private Leaderboard _board = null!;
    private IReadOnlyList<RankRangeReward> _rewards = [];

    internal void InitRank(Leaderboard board, IReadOnlyList<RankRangeReward> rankRewards) => (_board, _rewards) = (board, rankRewards);

    protected override Node Build()
    {
        _tabs.Tab("tabLeaderBoard", static () => Lang.K.main_popup_rushevent_tab_ranking)
            .Tab("tabRankReward", static () => Lang.K.main_popup_rushevent_tab_rankreward);
        return Frame(static () => Lang.K.main_popup_ranking_title,
            _tabs.Sized(InnerWidth, 112),
            Group(
                new LeaderboardView(() => _board, InnerWidth).Filling().ShownWhile(() => _tabs.Selected.Value == 0),
                new PanelRushEventRankReward(() => _rewards, () => _board).Filling().ShownWhile(() => _tabs.Selected.Value == 1)).Sized(InnerWidth, 1180),
            CloseButton(Close));
    }

    protected override void OnOpening() => _tabs.Select(0);
}
