using SkiaSharp;

namespace Quorvane.Lobby;

/// <summary>The frame around the lobby's panels: player and currencies above, tabs below.</summary>
public sealed class MainUI : Node
{
    private const float ShadeHeight = 210;

    private readonly TimerManager _timers;
    private readonly IContentLockManager _locks;
    private readonly NetworkManager _network;
    private readonly Flow _currencies = Row().Spaced(22);

    public MainUI(TutorialGuide guide, LobbyTabs tabs, TimerManager timers, IContentLockManager locks, SettingManager settings, NetworkManager network)
    {
        (_timers, _locks, _network) = (timers, locks, network);
        this.Named("MainUI").Filling().Ordered(Layers.Bars).ShownWhile(IsInLobby)
            .With(StatusBar(), tabs.Pinned(0, 1))
            // The account info may arrive after the hero's save has loaded.
            .Bound(static () => SubscribeData.UserInfo.Value, (_, _) => settings.RewardLinkedAccount())
            // Announces new content after that reward, and before the hero explains it.
            .Bound(FindNewContent, (_, content) => Announce(content))
            .Bound(guide.GetNextHint, (_, hint) => Tutorial.PointAt(hint.Control, hint.Text));
        Shown += guide.BeginVisit;
        Shown += () => RewardFlights.TargetRules.Add(FindCounter);
        Hidden += () => RewardFlights.TargetRules.Remove(FindCounter);
    }

    /// <summary>Points at what to press next. Drawn over all screens, popups included.</summary>
    public PopupTutorial Tutorial { get; } = new();

    /// <summary>False as soon as a battle is starting.</summary>
    internal static bool IsInLobby() =>
        UIManager.Instance.GetTopPanel().IsMainPanel() && UIManager.Instance.GetUIPanel(PanelType.Panel_Main) is not PanelMain { IsStarting: true };

    private ViewLocale FindNewContent() => UIManager.Instance.IsPanelOnTop ? _locks.GetNextUnannounced() : ViewLocale.None;

    private void Announce(ViewLocale content)
    {
        if (content is ViewLocale.None)
            return;
        UIManager.Instance.Pop<PopupContentOpen>(popup => popup.SetData(content));
        _locks.FinishOpenGuide(content);
        EventTracker.ContentOpen(content);
    }

    private Node StatusBar() => Group(
        new Box(new SKColor(0xE60E1F33)) { FadesTo = new SKColor(0x000E1F33) }.Sized(Camera.Canvas.X, ShadeHeight),
        Touchable("btnSetting", static () => UIManager.Instance.Pop(PopupType.Popup_Settings), PortraitWidgets.OwnPortrait(120))
            .At(24, 24, 120, 120)
            .Badged(static () => Badges.Has<SettingManager>() || Badges.Has<AnnouncementManager>()),
        Label("txtNickname", () => _network.GetCurrentSubUserInfo()?.nickname ?? "").Outlined().ShrinkingTo(0.75f).Left().At(160, 28, 232, 46),
        Row(Icon("Icon_Power", 44), Label("txt_BattlePower", Revealed(static () => StatCalculator.BattlePower.Value), static power => power.GetUnitString(0))
            .Sized(34).Colored(Palette.Value).Outlined()).Spaced(6).At(158, 84),
        _currencies.Pinned(1, 0, 24, 32).Bound(FindView, (_, view) => ShowCurrencies(view.Panel)));

    /// <summary>Pages of one panel show different currencies.</summary>
    private static (Panel? Panel, ViewLocale Page) FindView() =>
        UIManager.Instance.GetUIPanel(UIManager.Instance.GetTopPanel()) is { } panel ? (panel, panel.Locale) : default;

    private void ShowCurrencies(Panel? panel)
    {
        _currencies.Clear();
        foreach (var currency in panel?.Currencies ?? [])
        {
            var viewer = CurrencyViewer(currency.ToString(), currency);
            if (currency == CurrencyType.Energy)
                viewer.Add(EnergyTimer());
            _currencies.Add(viewer);
        }
    }

    private Label EnergyTimer() =>
        Label("txt_EnergyTimer", () => (int)_timers.GetRemainingTime(TimerManager.TimerType.EnergyRecovery),
            static seconds => TimeUtils.ConvertTimeString(seconds: seconds))
            .Styled(TextStyles.Small.Outlined()).Colored(Palette.Muted).Pinned(0.5f, 1, 0, -34)
            .ShownWhile(() => _timers.GetRemainingTime(TimerManager.TimerType.EnergyRecovery) > 0);

    /// <summary>Where a received currency flies to: its counter, or the inventory if it can be opened.</summary>
    private Node? FindCounter(ItemBase item) => item is not CurrencyItem { SubType: var type } ? null
        : type is CurrencyType.Event7DayQuestPoint ? UIManager.Instance.Root.FindShown(Popup7DayQuest.PointIcon)
        : CurrencyManager.IsUsable(type) ? UIManager.Instance.Root.FindShown("btn" + ViewLocale.MainPopupInventory)
        : _currencies.Find(type.ToString());
}
