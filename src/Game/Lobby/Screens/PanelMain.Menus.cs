namespace Quorvane.Lobby;

// The contents at both sides.
public sealed partial class PanelMain
{
    /// <summary>Before that a player has enough to learn.</summary>
    private const int FirstChapterWithNews = 3;

    private readonly CurrencyManager _currencies = Main.Instance.Get<CurrencyManager>();
    private readonly SettingManager _settings = Main.Instance.Get<SettingManager>();
    private readonly FirstPurchasePackageManager _welcome = Main.Instance.Get<FirstPurchasePackageManager>();
    private readonly TimeLimitedPackageManager _offers = Main.Instance.Get<TimeLimitedPackageManager>();
    private readonly TutorialManager _tutorial = Main.Instance.Get<TutorialManager>();

    private MainMenuGrid OffersAndOthers() => Menu(
        (ViewLocale.MainPopupPass, HasBadge<PassManager>()),
        (ViewLocale.MainPopupSubscribe, HasBadge<SubscribeManager>()),
        (ViewLocale.MainShopFirstPurchase, HasBadge<FirstPurchasePackageManager>()),
        (ViewLocale.MainPopupTimeLimitedPackage, HasBadge<TimeLimitedPackageManager>()),
        (ViewLocale.MainPopupFriends, HasBadge<FriendManager>()),
        (ViewLocale.MainRanking, HasBadge<HonorManager>()));

    private MainMenuGrid AccountMenu()
    {
        var (daily, repeated) = (HasBadge<DailyQuestManager>(), HasBadge<RepeatQuestManager>());
        var (rush, rushShop) = (HasBadge<RushEventManager>(), HasBadge<RushEventShop>());
        return Menu(
            (ViewLocale.MainPopupInventory, () => _currencies.IsBadgeInventory.CurrentValue),
            (ViewLocale.MainPopupQuest, () => daily() || repeated()),
            (ViewLocale.MainCodex, HasBadge<CodexManager>()),
            (ViewLocale.MainPopupMail, HasBadge<MailManager>()),
            (ViewLocale.MainEventDiceBlackjack, HasBadge(MainEventType.MinigameDiceBlackjack)),
            (ViewLocale.MainEventChuseok2026, HasBadge(MainEventType.Chuseok2026)),
            (ViewLocale.MainEventCheckIn7Day, HasBadge<CheckIn7EventManager>()),
            (ViewLocale.MainEventQuest7Day, HasBadge<Quest7DaysEventManager>()),
            (ViewLocale.MainEventRush, () => rush() || rushShop()));
    }

    /// <summary>Shows an offer that has just come up, or today's news, as soon as nothing else is open.</summary>
    private void ShowNewOffer()
    {
        if (UIManager.Instance.GetPopupCount() > 0 || IsStarting || _tutorial.IsTeaching)
            return;
        if (_offers.HasNewOffer && !_locks.IsLocked(ViewLocale.MainPopupTimeLimitedPackage))
            UIManager.Instance.Pop(PopupType.Popup_TimelimitPackage);
        else if (_welcome.IsNew && !_locks.IsLocked(ViewLocale.MainShopFirstPurchase))
            UIManager.Instance.Pop(PopupType.Popup_FirstPurchasePackage);
        else if (_settings.IsNoticeDue && Chapter >= FirstChapterWithNews)
            UIManager.Instance.Pop(PopupType.Popup_Announcement);
    }

    private MainMenuGrid Menu(params (ViewLocale Content, Func<bool> IsBadged)[] rows)
    {
        var menu = new MainMenuGrid();
        foreach (var (content, isBadged) in rows)
            menu.Content(content, _locks.GetLockContainer(content), () => !_tutorial.IsTeaching && isBadged());
        return menu;
    }

    private static Func<bool> HasBadge(MainEventType type)
    {
        var instance = Main.Instance.Get<EventManager>().GetEventData(type);
        return () => instance?.OnIsBadge.CurrentValue is true;
    }

    private static Func<bool> HasBadge<T>() where T : class, IBadgeHandler
    {
        var service = Main.Instance.Get<T>();
        return () => service.OnIsBadge.CurrentValue;
    }
}
