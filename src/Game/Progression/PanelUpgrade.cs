namespace Quorvane.Progression;

/// <summary>Where the hero grows: gold upgrades, masteries, statues and artifacts.</summary>
public sealed class PanelUpgrade : Panel
{
    private static readonly (ViewLocale Locale, CurrencyType Currency, Func<string> Name, Func<bool> HasBadge)[] Pages =
    [
        (ViewLocale.Upgrade, CurrencyType.Gold, static () => Lang.K.main_upgrade, Badges.Has<UpgradeManager>),
        (ViewLocale.UpgradeCharacteristic, CurrencyType.MasteryPotion, static () => Lang.K.main_characteristic, Badges.Has<MasteryManager>),
        (ViewLocale.UpgradeStatue, CurrencyType.StatueStone, static () => Lang.K.main_panel_character_statue_title, Badges.Has<StatueManager>),
        (ViewLocale.UpgradeArtifact, CurrencyType.ArtifactUpgradeStone, static () => Lang.K.main_panel_character_artifact_title,
            static () => Badges.Has<ArtifactManager>() || Badges.Has<ArtifactBoxManager>()),
    ];

    private readonly TabButtonGroup _tabs = new();

    public override IReadOnlyList<CurrencyType> Currencies => [Pages[_tabs.Selected.Value].Currency];

    public override ViewLocale Locale => Pages[_tabs.Selected.Value].Locale;

    /// <summary>The page where the hero can grow now: the open one if it offers anything, else the first that does, or None.</summary>
    public ViewLocale UpgradeablePage => Pages.Where(static page => page.HasBadge() && !Get<IContentLockManager>().IsLocked(page.Locale))
        .Select(static page => page.Locale).OrderBy(locale => locale != Locale).FirstOrDefault(ViewLocale.None);

    public override void GoTo(ViewLocale locale) => _tabs.Select(Array.FindIndex(Pages, page => page.Locale == locale));

    protected override Node Build()
    {
        var (locks, items) = (Get<IContentLockManager>(), Get<ItemManager>());
        foreach (var (locale, _, name, hasBadge) in Pages)
            _tabs.Tab("tab" + locale, name, hasBadge, locale == ViewLocale.Upgrade ? null : locks.GetLockContainer(locale));
        Node[] pages =
        [
            new PanelUpgradeStats(Get<UpgradeManager>()),
            new PanelUpgradeMastery(Get<MasteryManager>(), items, Get<SkillManager>()),
            new PanelUpgradeStatue(Get<StatueManager>()),
            new PanelUpgradeArtifact(Get<ArtifactManager>(), Get<ArtifactBoxManager>(), items, Get<SaveManager>()),
        ];
        for (var i = 0; i < pages.Length; i++)
        {
            var index = i;
            pages[index].Filling(0, 112, 0, 0).ShownWhile(() => _tabs.Selected.Value == index);
        }
        return Group(
            new Box(Palette.Panel).Filling().BlockingTouch(),
            Group(_tabs.At(24, 0, Camera.Canvas.X - 48, 112), Group(pages).Filling()).Filling(0, TopBarHeight, 0, BottomBarHeight)).Filling();
    }
}
