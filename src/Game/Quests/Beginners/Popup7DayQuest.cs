using static Quorvane.Quests.QuestWidgets;

namespace Quorvane.Quests;

/// <summary>Quests for each of the first seven days, whose points bring rewards of their own.</summary>
public sealed class Popup7DayQuest(Quest7DaysEventManager quests, INavigationManager navigation) : Popup
{
    /// <summary>Where points fly to.</summary>
    public const string PointIcon = "dailyQuestPointRect";

    private int _day = 1;
    private List<Quest7DaysQuestData> _sortedQuests = [];
    private Scroll? _list;

    protected override Node Build()
    {
        var tabs = Row().Spaced(8);
        for (var day = 1; day <= Quest7DaysEventManager.Days; day++)
            tabs.Add(DayTab(day).Sharing());
        return Frame(static () => ViewLocale.MainEventQuest7Day.GetName(),
            Label("txtRemainTime", () => quests.GetEventRemainTime() / TimeUtils.OneSecondMillisecond,
                static seconds => Lang.K.main_end_remain_time(TimeUtils.ConvertTimeString(seconds: Math.Max(0, seconds)))).Colored(Palette.Muted),
            new ItemProgressReward(Icon(CurrencyType.Event7DayQuestPoint.GetImage()?.Name, 76).Named(PointIcon), quests.TotalTrack,
                () => ShowRewards(quests.ObtainTotalReward())).Named("totalProgress"),
            tabs.Wide(InnerWidth),
            _list = List("grid", () => _sortedQuests, InnerWidth, RowHeight, QuestOfDay).Sized(InnerWidth, 6 * (RowHeight + 12)),
            CloseButton(Close)).RefreshedBy(quests.OnRefresh, Sort).EachFrame((_, _) =>
            {
                if (!IsOpen || !quests.HasEnded)
                    return;
                UIManager.Instance.PopToastMessage(Lang.K.main_event_over(ViewLocale.MainEventQuest7Day.GetName()));
                Close();
            });
    }

    protected override void OnOpening() => _day = 1;

    private void Sort() => _sortedQuests = quests.GetQuestData(_day).ClaimableFirst(static quest => quest.Order);

    private UIButton DayTab(int day) => Touchable("btnDay" + day, () => Select(day), TabFrame(() => _day == day),
        Icon("ui_lock", 34).ShownWhile(() => !IsOpenDay(day)),
        Label("txtDay", () => Lang.K.main_daycount(day)).Sized(26).Outlined().ShownWhile(() => IsOpenDay(day)))
        .Padded(6, 0).High(92)
        .Badged(() => IsOpenDay(day) && quests.GetQuestData(day).Any(static quest => quest.IsBadge.Value));

    private bool IsOpenDay(int day) => day <= quests.GetOpenDays();

    private void Select(int day)
    {
        if (!IsOpenDay(day))
        {
            UIManager.Instance.PopToastMessage(Lang.K.main_popup_7dayquest_lock_notice(day - quests.GetOpenDays()));
            return;
        }
        _day = day;
        _list!.Progress = 0;
        Sort();
    }

    private Flow QuestOfDay(Func<Quest7DaysQuestData> quest)
    {
        RewardData? points = null;
        return QuestRow(quest, static quest => quest.GetTitle(),
            Row(
                RewardCell(() => quest().Reward, RewardSize),
                RewardCell(() => points, RewardSize).Bound(() => quest().EventPoint, (_, amount) => points = new(CurrencyType.Event7DayQuestPoint, amount)))
                .Spaced(14),
            QuestAction(quest, () => ShowRewards(quests.ObtainDayQuests(quest().Days)), () => navigation.NavigateTo(quest().GotoLocale)));
    }
}
