namespace Quorvane.Progression;

/// <summary>Where the hero grows: gold upgrades, masteries, statues and artifacts.</summary>
public sealed class PanelUpgrade : Panel
{
    private static readonly (ViewLocale Place, CurrencyType Currency, Func<string> Name)[] Pages =
    [
        (ViewLocale.Upgrade, CurrencyType.Gold, static () => Lang.K.main_upgrade),
        (ViewLocale.UpgradeCharacteristic, CurrencyType.MasteryPotion, static () => Lang.K.main_characteristic),
        (ViewLocale.UpgradeStatue, CurrencyType.StatueStone, static () => Lang.K.main_panel_character_statue_title),
        (ViewLocale.UpgradeArtifact, CurrencyType.ArtifactUpgradeStone, static () => Lang.K.main_panel_character_artifact_title),
    ];

    private readonly TabButtonGroup _tabs = new();

    public override IReadOnlyList<CurrencyType> Currencies => [Pages[_tabs.Selected.Value].Currency];

    public override ViewLocale Place => Pages[_tabs.Selected.Value].Place;

    public override void GoTo(ViewLocale place) => _tabs.Select(Array.FindIndex(Pages, page => page.Place == place));

    protected override Node Build()
    {
        var (locks, items) = (Get<IContentLockManager>(), Get<ItemManager>());
        Func<bool>[] badges =
        [
            News.Has<UpgradeManager>, News.Has<MasteryManager>, News.Has<StatueManager>,
            static () => News.Has<ArtifactManager>() || News.Has<ArtifactBoxManager>(),
        ];
        foreach (var ((place, _, name), badge) in Pages.Zip(badges))
            _tabs.Tab("tab" + place, name, badge, place == ViewLocale.Upgrade ? null : locks.GetLockContainer(place));
        Node[] pages =
        [
            new PanelUpgradeStatus(Get<UpgradeManager>()),
            new PanelUpgradeMastery(Get<MasteryManager>(), items, Get<SkillManager>()),
            new PanelUpgradeStatue(Get<StatueManager>()),
            new PanelUpgradeArtifact(Get<ArtifactManager>(), Get<ArtifactBoxManager>(), items, Get<SaveManager>()),
        ];
        for (var i = 0; i < pages.Length; i++)
        {
            var page = i;
            pages[page].Filling(0, 112, 0, 0).ShownWhile(() => _tabs.Selected.Value == page);
        }
        return Group(
            new Box(Palette.Panel).Filling().Solid(),
            Group(_tabs.At(24, 0, Camera.Canvas.X - 48, 112), Group(pages).Filling()).Filling(0, TopBar, 0, BottomBar)).Filling();
    }
}
