using static Quorvane.Quests.QuestWidgets;

namespace Quorvane.Quests;

/// <summary>The daily quests, with the daily and weekly points above them.</summary>
internal sealed class PanelDailyQuest : Flow
{
    private const string PointIcon = "ui_star";
    private const int MaxStars = 20;

    private readonly DailyQuestManager _quests;
    private readonly IContentLockManager _locks;
    private readonly INavigationManager _navigation;
    private readonly Image _dailyPoints = Icon(PointIcon, 72);
    private readonly Image _weeklyPoints = Icon(PointIcon, 72);
    private List<BasicQuestData> _sorted = [];
    private int _reachable;

    public PanelDailyQuest(DailyQuestManager quests, IContentLockManager locks, INavigationManager navigation) : base(isRow: false)
    {
        (_quests, _locks, _navigation) = (quests, locks, navigation);
        this.Spaced(16).Across(Side.Stretch).With(
            Row(
                Label("txtDaily", static () => Lang.K.main_daily_remain_count).Left().Sharing(),
                Label("txtRemainTime", TimeUtils.GetStringUntilNextDay).Coloured(Palette.Muted)).Padded(12, 0),
            new ItemProgressReward(_dailyPoints, quests.DailyTrack, quests.GetAllDailyProgressReward).Named("dailyProgress"),
            Row(Label("txtWeekly", static () => Lang.K.main_weekly_remain_count)).Along(Side.Start).Padded(12, 0),
            new ItemProgressReward(_weeklyPoints, quests.WeeklyTrack, quests.GetAllWeeklyProgressReward).Named("weeklyProgress"),
            Label("txtReachable", () => _reachable, static points => Lang.K.main_quest_points_open(points)).Styled(TextStyles.Small).Coloured(Palette.Muted)
                .ShownWhile(() => _reachable < quests.DailyTrack.Steps[^1].Goal),
            List("grid", () => _sorted, Inner, RowHeight, ItemDailyQuest).Sharing())
            .Following(quests.OnRefresh, Sort);
    }

    private void Sort()
    {
        _sorted = _quests.QuestDataTable.Where(IsPossible).InOrder(static quest => quest.Order);
        _reachable = _sorted.Sum(static quest => quest.Point);
    }

    /// <summary>Quests for content that is still locked can't be done today.</summary>
    private bool IsPossible(BasicQuestData quest) => quest.IsCompleted() || !_locks.IsLocked(quest.GotoLocale);

    private Node ItemDailyQuest(Func<BasicQuestData> quest)
    {
        var icon = Icon(PointIcon, 64);
        var points = Column(icon, Label("txtPoint", () => quest().Point, static point => $"+{point}").Coloured(Palette.Value)).Spaced(0).Wide(RewardSize);
        return QuestRow(quest, static quest => quest.GetTitle(), points, QuestAction(quest, () => Claim(icon), () => _navigation.NavigateTo(quest().GotoLocale)));
    }

    /// <summary>Claims all completed quests. No reward popup: the points fly into the gauges.</summary>
    private void Claim(Image icon)
    {
        var from = icon.RectOnCanvas();
        var done = _sorted.FindAll(static quest => quest.IsCompleted() && !quest.IsGet());
        done.ForEach(_quests.GetDailyQuest);
        foreach (var points in new[] { _dailyPoints, _weeklyPoints })
            UIManager.Instance.ShowGetCurrencyAnimation(PointIcon, from, points, Math.Min(MaxStars, done.Sum(static quest => quest.Point)));
    }
}
