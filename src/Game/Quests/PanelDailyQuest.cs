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
    private readonly Image _dailyPointIcon = Icon(PointIcon, 72);
    private readonly Image _weeklyPointIcon = Icon(PointIcon, 72);
    private List<BasicQuestData> _sortedQuests = [];
    private int _reachablePoints;

    public PanelDailyQuest(DailyQuestManager quests, IContentLockManager locks, INavigationManager navigation) : base(isRow: false)
    {
        (_quests, _locks, _navigation) = (quests, locks, navigation);
        this.Spaced(16).Across(Align.Stretch).With(
            Row(
                Label("txtDaily", static () => Lang.K.main_daily_remain_count).Left().Sharing(),
                Label("txtRemainTime", TimeUtils.GetStringUntilNextDay).Colored(Palette.Muted)).Padded(12, 0),
            new ItemProgressReward(_dailyPointIcon, quests.DailyTrack, quests.GetAllDailyProgressReward).Named("dailyProgress"),
            Row(Label("txtWeekly", static () => Lang.K.main_weekly_remain_count)).Along(Align.Start).Padded(12, 0),
            new ItemProgressReward(_weeklyPointIcon, quests.WeeklyTrack, quests.GetAllWeeklyProgressReward).Named("weeklyProgress"),
            Label("txtReachable", () => _reachablePoints, static points => Lang.K.main_quest_points_open(points))
                .Styled(TextStyles.Small).Colored(Palette.Muted).ShownWhile(() => _reachablePoints < quests.DailyTrack.Steps[^1].Goal),
            List("grid", () => _sortedQuests, InnerWidth, RowHeight, ItemDailyQuest).Sharing())
            .RefreshedBy(quests.OnRefresh, Sort);
    }

    private void Sort()
    {
        _sortedQuests = _quests.QuestDataTable.Where(IsPossible).ClaimableFirst(static quest => quest.Order);
        _reachablePoints = _sortedQuests.Sum(static quest => quest.Point);
    }

    /// <summary>Quests for content that is still locked can't be done today.</summary>
    private bool IsPossible(BasicQuestData quest) => quest.IsCompleted() || !_locks.IsLocked(quest.GotoLocale);

    private Node ItemDailyQuest(Func<BasicQuestData> quest)
    {
        var icon = Icon(PointIcon, 64);
        var points = Column(icon, Label("txtPoint", () => quest().Point, static point => $"+{point}").Colored(Palette.Value)).Spaced(0).Wide(RewardSize);
        return QuestRow(quest, static quest => quest.GetTitle(), points,
            QuestAction(quest, () => Claim(icon), () => _navigation.NavigateTo(quest().GotoLocale)));
    }

    /// <summary>Claims all completed quests. No reward popup: the points fly into the gauges.</summary>
    private void Claim(Image icon)
    {
        var from = icon.RectOnCanvas();
        var completed = _sortedQuests.FindAll(static quest => quest.IsCompleted() && !quest.IsGet());
        completed.ForEach(_quests.GetDailyQuest);
        foreach (var pointIcon in new[] { _dailyPointIcon, _weeklyPointIcon })
            UIManager.Instance.ShowGetCurrencyAnimation(PointIcon, from, pointIcon, Math.Min(MaxStars, completed.Sum(static quest => quest.Point)));
    }
}
