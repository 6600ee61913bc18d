namespace Quorvane.Lobby;

// The menus on both sides.
public sealed partial class PanelMain
{
    /// <summary>Counted from 0. Earlier, players have enough to learn.</summary>
    private const int FirstNoticeChapter = 3;

    private readonly CurrencyManager _currencies = Get<CurrencyManager>();
    private readonly AnnouncementManager _announcements = Get<AnnouncementManager>();
    private readonly FirstPurchasePackageManager _firstPurchase = Get<FirstPurchasePackageManager>();
    private readonly TimeLimitedPackageManager _offers = Get<TimeLimitedPackageManager>();
    private readonly TutorialManager _tutorial = Get<TutorialManager>();

    private bool _isQuiet;

    private MenuColumn OffersMenu() => Menu(
        (ViewLocale.MainPopupPass, Badges.Has<PassManager>),
        (ViewLocale.MainPopupSubscribe, static () => Badges.Has<SubscribeManager>() || Badges.Has<GemShopManager>()),
        (ViewLocale.MainShopFirstPurchase, Badges.Has<FirstPurchasePackageManager>),
        (ViewLocale.MainPopupTimeLimitedPackage, Badges.Has<TimeLimitedPackageManager>),
        (ViewLocale.MainPopupFriends, Badges.Has<FriendManager>),
        (ViewLocale.MainRanking, Badges.Has<HonorManager>));

    private MenuColumn AccountMenu() => Menu([
        (ViewLocale.MainPopupInventory, () => _currencies.IsBadgeInventory.CurrentValue),
        (ViewLocale.MainPopupQuest, static () => Badges.Has<DailyQuestManager>() || Badges.Has<RepeatQuestManager>()),
        (ViewLocale.MainEventCheckIn7Day, Badges.Has<CheckIn7EventManager>),
        (ViewLocale.MainEventQuest7Day, Badges.Has<Quest7DaysEventManager>),
        (ViewLocale.MainPopupMail, Badges.Has<MailManager>),
        (ViewLocale.MainCodex, Badges.Has<CodexManager>),
        .. MainEvent.All.Select(static row => (row.Locale, HasBadge(row.Type))),
        (ViewLocale.MainEventRush, Badges.Has<RushEventManager>)]);

    /// <summary>Opens a new offer, or else the latest notice, once nothing else is open.</summary>
    private void ShowNewOffer()
    {
        // Waits a frame: when the last popup closes, new content and lessons go first.
        var wasQuiet = _isQuiet;
        _isQuiet = UIManager.Instance.GetPopupCount() == 0 && !IsStarting;
        if (!wasQuiet || !_isQuiet || _tutorial.IsTeaching)
            return;
        if (_offers.HasNewOffer && !_locks.IsLocked(ViewLocale.MainPopupTimeLimitedPackage))
            UIManager.Instance.Pop(PopupType.Popup_TimelimitPackage);
        else if (_firstPurchase.IsNew && !_locks.IsLocked(ViewLocale.MainShopFirstPurchase))
            UIManager.Instance.Pop(PopupType.Popup_FirstPurchasePackage);
        else if (_announcements.IsNoticeDue && Chapter >= FirstNoticeChapter)
            UIManager.Instance.Pop(PopupType.Popup_Announcement);
    }

    private MenuColumn Menu(params (ViewLocale Content, Func<bool> IsBadged)[] rows)
    {
        var menu = new MenuColumn(Get<INavigationManager>());
        foreach (var (content, isBadged) in rows)
            menu.AddCard(content, _locks.GetLockContainer(content), () => !_tutorial.IsTeaching && isBadged());
        return menu;
    }

    private static Func<bool> HasBadge(MainEventType type)
    {
        var mainEvent = Get<EventManager>().GetEventData(type);
        return () => mainEvent?.OnIsBadge.CurrentValue is true;
    }
}
