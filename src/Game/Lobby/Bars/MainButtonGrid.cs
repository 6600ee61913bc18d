namespace Quorvane.Lobby;

/// <summary>The lobby's five tabs. The current one stands out.</summary>
public sealed class MainButtonGrid : Node
{
    private const float BarHeight = 220;
    private const float OtherWidth = 184;
    private const float ChosenWidth = 344;

    /// <summary>Extra width on each side of the current tab, so it covers its neighbours' borders.</summary>
    private const float Overlap = 4;

    private static readonly (ViewLocale Place, PanelType Panel)[] Places =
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

    public MainButtonGrid(
        INavigationManager navigation, IContentLockManager locks, EquipmentManager equipment, RuneManager runes, RuneExcavationManager digs, RelicManager relics, StageManager stages,
        MineManager mine, StatueManager statues)
    {
        (_navigation, _locks) = (navigation, locks);
        _badges = new()
        {
            [ViewLocale.Shop] = static () => News.Has<EquipmentShopManager>() || News.Has<SpecialPackageManager>() || News.Has<PackageShopManager>()
                || News.Has<CommonShopManager>() || News.Has<GemShopManager>(),
            [ViewLocale.Character] = () => equipment.IsBadgeAutoEquip.CurrentValue || runes.IsBadgeSlot.CurrentValue
                || digs.HasClaimableReward && !locks.IsLocked(ViewLocale.CharacterRune) || relics.IsBadgeChallenge.CurrentValue,
            [ViewLocale.Upgrade] = () => News.Has<ArtifactBoxManager>() || News.Has<MasteryManager>() || News.Has<StatueManager>() && statues.IsFirstCreate(),
            [ViewLocale.Dungeon] = () => stages.HasDungeonBadge || News.Has<PvpManager>() || News.Has<RuneDungeonManager>() || News.Has<MineManager>() && mine.IsStocked,
        };
        this.Sized(Camera.Canvas.X, BarHeight).Bound(UIManager.Instance.GetTopPanel, static (grid, chosen) => grid.LayOut(chosen));
    }

    private void LayOut(PanelType chosen)
    {
        Clear();
        var x = 0f;
        foreach (var (place, panel) in Places)
        {
            var isChosen = panel == chosen;
            var button = Touchable("btn" + place, () => _navigation.NavigateTo(place)).As(place is ViewLocale.Main ? KeyRole.Home : KeyRole.None);
            Add(isChosen ? Chosen(button, place).At(x - Overlap, 0, ChosenWidth + 2 * Overlap, BarHeight).Ordered(1) : Other(button, place).At(x, 66, OtherWidth, 154));
            x += isChosen ? ChosenWidth : OtherWidth;
        }
    }

    private static UIButton Chosen(UIButton button, ViewLocale place) => button.With(
        FrameArt("nav_on").Ordered(-2),
        Icon(place.GetImage()?.Name, 136).Pinned(0.5f, 0, 0, 22)
            .WhenShown(static icon => icon.Animate(220, Easing.BackOut, progress => icon.Scale = new Vector2(float.Lerp(0.7f, 1, progress)))),
        MenuName(place).Sized(38).Outlined().Pinned(0.5f, 1, 0, 10));

    private UIButton Other(UIButton button, ViewLocale place) => button.With(
        FrameArt("nav_off").Ordered(-2),
        Icon(place.GetImage()?.Name, 88).Pinned(0.5f, 0, 0, 16),
        MenuName(place).Sized(26).Coloured(Palette.Muted).Pinned(0.5f, 1, 0, 12),
        _badges.TryGetValue(place, out var news) ? Badge(() => news() && !_locks.IsLocked(place)).Pinned(1, 0, 10, -14) : null)
        .LockedBy(_locks.GetLockContainer(place));

    private static Label MenuName(ViewLocale place) => Label("txtMenuName", () => place.GetName());
}
