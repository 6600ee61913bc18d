using static Quorvane.Events.EventWidgets;

namespace Quorvane.Events;

/// <summary>One rush event: its quest, its rank rewards, its leaderboard and its offers.</summary>
public sealed class PopupRushEvent(INavigationManager navigation) : Popup
{
    private const float TabHeight = 1010;

    private readonly TabButtonGroup _tabs = new();
    private Leaderboard _board = null!;
    private EventInstance _event = null!;

    private EventStepQuestHandler Quest => _event.GetContent<EventStepQuestHandler>()!;

    private EventRankRewardHandler Ranking => _event.GetContent<EventRankRewardHandler>()!;

    private EventPackageShop Packages => _event.GetContent<EventPackageShop>()!;

    /// <summary>Sets the event to show; call before the popup opens.</summary>
    public void SetEventData(EventInstance eventData)
    {
        _event = eventData;
        _board = Ranking.CreateBoard(() => (long)Quest.TotalPoint);
    }

    protected override Node Build()
    {
        _tabs.Tab("tabQuest", static () => Lang.K.main_popup_rushevent_tab_quest, () => Quest.OnIsBadge.CurrentValue)
            .Tab("tabRankReward", static () => Lang.K.main_popup_rushevent_tab_rankreward)
            .Tab("tabLeaderBoard", static () => Lang.K.main_popup_rushevent_tab_ranking)
            .Tab("tabPackage", static () => Lang.K.main_popup_rushevent_tab_package, () => Packages.OnIsBadge.CurrentValue);
        return Frame(() => _event.GetTitle(),
            Banner(() => _event, Paragraph("txtDescription", () => _event.GetDescription()).Sized(28)),
            _tabs.Sized(InnerWidth, 112),
            Group(
                new PanelRushEventQuest(() => Quest, navigation, Close).Filling().ShownWhile(() => IsSelected(0)),
                new PanelRushEventRankReward(() => Ranking.RankRewards, () => _board).Filling().ShownWhile(() => IsSelected(1)),
                new LeaderboardView(() => _board, InnerWidth).Filling().ShownWhile(() => IsSelected(2)),
                new PanelPackages(() => Packages).Filling().ShownWhile(() => IsSelected(3))).Sized(InnerWidth, TabHeight),
            CloseButton(Close)).EachFrame((_, _) => CloseWhenEnded());
    }

    protected override void OnOpening()
    {
        _tabs.Select(0);
        _board.Load();
    }

    private bool IsSelected(int tab) => _tabs.Selected.Value == tab;

    private void CloseWhenEnded()
    {
        if (_event.IsActive() || !IsOpen)
            return;
        _event.CheckActive();
        UIManager.Instance.PopToastMessage(Lang.K.main_event_over(_event.GetTitle()));
        Close();
    }
}
