namespace Quorvane.Lobby;

/// <summary>The lobby's five tabs. The current one stands out.</summary>
public sealed class LobbyTabs : Node
{
    private const float BarHeight = 220;
    private const float TabWidth = 184;
    private const float CurrentTabWidth = 344;

    /// <summary>Extra width on each side of the current tab, so it covers its neighbors' borders.</summary>
    private const float Overlap = 4;

    private static readonly (ViewLocale Locale, PanelType Panel)[] Tabs =
    [
        (ViewLocale.Shop, PanelType.Panel_Shop),
        (ViewLocale.Character, PanelType.Panel_Character),
        (ViewLocale.Main, PanelType.Panel_Main),
        (ViewLocale.Upgrade, PanelType.Panel_Upgrade),
        (ViewLocale.Dungeon, PanelType.Panel_Dungeon),
    ];

    /// <summary>What is new, free or about to go to waste. Gold purchases don't count: they are always available.</summary>
    private readonly Dictionary<ViewLocale, Func<bool>> _badges;

    private readonly INavigationManager _navigation;
    private readonly IContentLockManager _locks;

    public LobbyTabs(
        INavigationManager navigation, IContentLockManager locks, EquipmentManager equipment,
        RuneManager runes, RuneExcavationManager excavation, RelicManager relics, StageManager stages, MineManager mine, StatueManager statues)
    {
        (_navigation, _locks) = (navigation, locks);
        _badges = new()
        {
            [ViewLocale.Shop] = static () => Badges.Has<EquipmentShopManager>() || Badges.Has<SpecialPackageManager>() || Badges.Has<PackageShopManager>()
                || Badges.Has<CommonShopManager>() || Badges.Has<GemShopManager>(),
            [ViewLocale.Character] = () => equipment.IsBadgeAutoEquip.CurrentValue || runes.IsBadgeSlot.CurrentValue
                || excavation.HasClaimableReward && !locks.IsLocked(ViewLocale.CharacterRune) || relics.IsBadgeChallenge.CurrentValue,
            [ViewLocale.Upgrade] = () => Badges.Has<ArtifactBoxManager>() || Badges.Has<MasteryManager>()
                || Badges.Has<StatueManager>() && statues.IsFirstCreate(),
            [ViewLocale.Dungeon] = () => stages.HasDungeonBadge || Badges.Has<PvpManager>() || Badges.Has<RuneDungeonManager>()
                || Badges.Has<MineManager>() && mine.ArePickaxesFull,
        };
        this.Sized(Camera.Canvas.X, BarHeight).Bound(UIManager.Instance.GetTopPanel, static (tabs, panel) => tabs.LayOut(panel));
    }

    private void LayOut(PanelType currentPanel)
    {
        Clear();
        var x = 0f;
        foreach (var (locale, panel) in Tabs)
        {
            var isCurrent = panel == currentPanel;
            var button = Touchable("btn" + locale, () => _navigation.NavigateTo(locale)).As(locale is ViewLocale.Main ? KeyRole.Home : KeyRole.None);
            Add(isCurrent
                ? CurrentTab(button, locale).At(x - Overlap, 0, CurrentTabWidth + 2 * Overlap, BarHeight).Ordered(1)
                : OtherTab(button, locale).At(x, 66, TabWidth, 154));
            x += isCurrent ? CurrentTabWidth : TabWidth;
        }
    }

    private static UIButton CurrentTab(UIButton button, ViewLocale locale) => button.With(
        FrameArt("nav_on").Ordered(-2),
        Icon(locale.GetImage()?.Name, 136).Pinned(0.5f, 0, 0, 22)
            .WhenShown(static icon => icon.Animate(0.22f, Easing.BackOut, progress => icon.Scale = new Vector2(float.Lerp(0.7f, 1, progress)))),
        MenuName(locale).Sized(38).Outlined().Pinned(0.5f, 1, 0, 10));

    private UIButton OtherTab(UIButton button, ViewLocale locale) => button.With(
        FrameArt("nav_off").Ordered(-2),
        Icon(locale.GetImage()?.Name, 88).Pinned(0.5f, 0, 0, 16),
        MenuName(locale).Sized(26).Colored(Palette.Muted).Pinned(0.5f, 1, 0, 12),
        _badges.TryGetValue(locale, out var hasBadge) ? Badge(() => hasBadge() && !_locks.IsLocked(locale)).Pinned(1, 0, 10, -14) : null)
        .LockedBy(_locks.GetLockContainer(locale));

    private static Label MenuName(ViewLocale locale) => Label("txtMenuName", () => locale.GetName());
}
