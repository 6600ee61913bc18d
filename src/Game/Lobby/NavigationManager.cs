namespace Quorvane.Lobby;

public sealed class NavigationManager(IContentLockManager locks, StageManager stages) : INavigationManager
{
    private const int LocalesPerPanel = 100;

    private static bool IsFighting => BattleManager.Instance is { BattleContents: not BattleContents.IdleStage };

    public bool CanOffer(ViewLocale locale) => !IsFighting && !locks.GetLockContainer(locale).IsClosedByServer
        && !(locale is ViewLocale.MainBattle && stages.HasWonAllChapters);

    public bool NavigateTo(ViewLocale locale)
    {
        if (IsFighting)
            return false;
        // With every main battle won, go to the fast ones.
        if (locale is ViewLocale.MainBattle && stages.HasWonAllChapters)
            locale = ViewLocale.MainPopupFastClear;
        var contentLock = locks.GetLockContainer(locale);
        if (contentLock.IsLocked())
        {
            UIManager.Instance.PopToastMessage(contentLock.GetLockDescription());
            SFXManager.Instance.PlaySound(SFXType.Refused);
            return false;
        }
        // Locales are numbered by panel; the inventory opens over any panel.
        var panel = (PanelType)((int)locale / LocalesPerPanel);
        var popup = panel == PanelType.Panel_Main ? locale.GetPopupType() : PopupType.None;
        UIManager.Instance.CloseAllPopup();
        var rewardPopup = UIManager.Instance.GetTopPopup();
        EventTracker.UIOpen(locale.ToString());
        if (locale != ViewLocale.MainPopupInventory)
        {
            UIManager.Instance.GoPanel(panel);
            UIManager.Instance.GetUIPanel(panel)?.GoTo(locale);
        }
        var isOpened = true;
        if (popup == PopupType.Popup_Ranking)
            PopupRanking.Show(RankType.Stage);
        else if (popup != PopupType.None)
            isOpened = UIManager.Instance.Pop(popup) is not null;
        // Keep rewards granted by a closing popup on top.
        if (rewardPopup is not null)
            UIManager.Instance.BringToFront(rewardPopup);
        return isOpened;
    }
}
