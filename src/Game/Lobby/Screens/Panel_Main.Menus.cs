namespace Quorvane.Lobby;

// The contents at both sides.
public sealed partial class Panel_Main
{
    private readonly CurrencyManager _currencies = Main.Instance.Get<CurrencyManager>()!;

    private MainMenu_Grid EventMenu() => Menu(
        (ViewLocale.MainEventCheckIn7Day, HasBadge<CheckIn7EventManager>()),
        (ViewLocale.MainEventQuest7Day, HasBadge<Quest7DaysEventManager>()));

    private MainMenu_Grid AccountMenu()
    {
        var (daily, repeated) = (HasBadge<DailyQuestManager>(), HasBadge<RepeatQuestManager>());
        return Menu(
            (ViewLocale.MainPopupInventory, () => _currencies.IsBadgeInventory.CurrentValue),
            (ViewLocale.MainPopupQuest, () => daily() || repeated()),
            (ViewLocale.MainPopupMail, HasBadge<MailManager>()),
            (ViewLocale.MainCodex, HasBadge<CodexManager>()));
    }

    private MainMenu_Grid Menu(params (ViewLocale Content, Func<bool> IsBadged)[] rows)
    {
        var menu = new MainMenu_Grid();
        foreach (var (content, isBadged) in rows)
            menu.Content(content, _locks.GetLockContainer(content), isBadged);
        return menu;
    }

    private static Func<bool> HasBadge<T>() where T : class, IBadgeHandler
    {
        var service = Main.Instance.Get<T>()!;
        return () => service.OnIsBadge.CurrentValue;
    }
}
