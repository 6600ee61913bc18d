namespace Quorvane.Progression;

/// <summary>The hero with his equipment, and below him tabs for equipment, runes and pets.</summary>
public sealed class PanelCharacter : Panel
{
    private const float DividerY = 986;

    private static readonly float ContentHeight = Camera.Canvas.Y - BottomBarHeight - DividerY - 10;

    private static readonly StatType[] ShownStats = [StatType.Attack, StatType.Hp, StatType.Defence, StatType.Penetration];

    private static readonly (ViewLocale Locale, Func<string> Name, CurrencyType[] Currencies)[] Pages =
    [
        (ViewLocale.Character, static () => Lang.K.main_panel_character_btn_equip, [CurrencyType.UpgradeStone, CurrencyType.EquipmentRecipe]),
        (ViewLocale.CharacterRune, static () => Lang.K.main_panel_character_btn_rune, [CurrencyType.RunePickaxe, CurrencyType.RuneEssence, CurrencyType.Gem]),
        (ViewLocale.CharacterPet, static () => Lang.K.main_panel_character_btn_pet, []),
    ];

    private readonly EquipmentManager _equipment = Get<EquipmentManager>();
    private readonly TabButtonGroup _tabs = new();
    private PanelRune? _runePanel;

    public override IReadOnlyList<CurrencyType> Currencies => Pages[_tabs.Selected.Value].Currencies;

    public override ViewLocale Locale => Pages[_tabs.Selected.Value].Locale;

    public override void GoTo(ViewLocale locale)
    {
        if (locale is ViewLocale.CharacterRelic)
            ShowRelic();
        else
            _tabs.Select(Array.FindIndex(Pages, page => page.Locale == locale));
        if (locale is ViewLocale.CharacterRune)
            _runePanel?.ShowExcavation();
    }

    protected override Node Build()
    {
        var locks = Get<IContentLockManager>();
        foreach (var (locale, name, _) in Pages)
        {
            _tabs.Tab("tab" + locale, name, () => locale is ViewLocale.Character ? _equipment.OnIsBadge.CurrentValue || Badges.Has<RelicManager>()
                : locale is ViewLocale.CharacterRune && (Badges.Has<RuneManager>() || Badges.Has<RuneExcavationManager>()),
                locale is ViewLocale.Character ? null : locks.GetLockContainer(locale));
        }
        return Group(
            // Covers the whole lobby, so that it isn't drawn; the hall and the box each cover only a part.
            new Box(Palette.Panel).Filling(),
            new HeroScene(Get<CharacterManager>(), _equipment),
            HeroControls(),
            new Box(Palette.Panel) { Border = 6, BorderColor = Palette.Ink }.At(-6, DividerY, Camera.Canvas.X + 12, Camera.Canvas.Y - DividerY).BlockingTouch(),
            new Box(Palette.Progress).At(0, DividerY + 3, Camera.Canvas.X, 7),
            new PanelCharacterEquipment(_equipment, Get<INavigationManager>(), Get<SaveManager>()).At(0, DividerY + 10, Camera.Canvas.X, ContentHeight)
                .ShownWhile(() => _tabs.Selected.Value == 0),
            (_runePanel = new PanelRune(DividerY + 10, ContentHeight,
                Get<RuneManager>(), Get<RuneExcavationManager>(), Get<ShopManager>(), Get<ItemManager>(), Get<SaveManager>()))
                .ShownWhile(() => _tabs.Selected.Value == 1),
            _tabs.At(36, DividerY - 112, 1008, 112)).Filling();
    }

    private Node HeroControls() => Group(
        Group(
            Slots(EquipmentSlotType.Weapon, EquipmentSlotType.Armor, EquipmentSlotType.Helmet).At(64, 172),
            Slots(EquipmentSlotType.Gloves, EquipmentSlotType.Ring, EquipmentSlotType.Amulet).At(876, 172),
            Resonance().At(390, 172, 300, 60)).Filling().ShownWhile(() => _tabs.Selected.Value == 0),
        Button("btnShowStat", static () => UIManager.Instance.Pop<PopupStatus>(static popup => popup.SetStatus(PopupStatus.ContentStatType.All)),
            Icon("ui_info", 48)).Neutral().At(238, 584, 92, 92),
        Button("btnHeroes", static () => UIManager.Instance.Pop(new PanelMyCharacter(Get<ItemManager>(), Get<CharacterManager>(), Get<SkillManager>())),
            Icon("LesserPanda", 72)).Neutral().At(750, 584, 92, 92),
        Button("btnRelic", ShowRelic, Icon("Relic_Excaliver", 72)).Neutral().Badged(Badges.Has<RelicManager>)
            .LockedBy(Get<IContentLockManager>().GetLockContainer(ViewLocale.CharacterRelic)).At(750, 480, 92, 92),
        MainStats().At(24, 706, 1032, 168)).Filling();

    private static RelicManager Relics => Get<RelicManager>();

    private static void ShowRelic() => UIManager.Instance.Pop<PopupRelic>(static popup => popup.SetData(Relics.GetEquipped() ?? Relics.GetRelicList()[0]));

    private Flow Slots(params ReadOnlySpan<EquipmentSlotType> slots)
    {
        var column = Column().Spaced(40);
        foreach (var slot in slots)
            column.Add(EquipSlot(slot));
        return column;
    }

    private Node EquipSlot(EquipmentSlotType slot) => Group(
        Group(FrameArt("well"), Icon(slot.GetImage()?.Name, 84).Centered().Faded(0.4f)).Filling().ShownWhile(() => _equipment.GetSlotEquipment(slot) is null),
        EquipmentWidgets.EquipmentCell(() => _equipment.GetSlotEquipment(slot),
            static piece => UIManager.Instance.Pop<PopupEquipmentInfo>(popup => popup.SetData(piece)))
            .Badged(() => _equipment.GetSlotEquipment(slot) is { } piece && _equipment.CanPayUpgrade(piece))
            .ShownWhile(() => _equipment.GetSlotEquipment(slot) is not null)).Sized(CellSize, CellSize).Named("slot" + slot);

    private UIButton Resonance() => Touchable("btnResonanceInfo", ShowResonanceInfo,
        FrameArt("pill").Ordered(-1), Icon("ui_star", 42),
        Label("txtResonanceLevel", _equipment.GetEquippedResonanceLevel, static level => Lang.K.main_panel_character_resonance_level(level)).Sized(27))
        .Along(Align.Middle).ShownWhile(() => _equipment.GetEquippedResonanceLevel() > 0);

    private void ShowResonanceInfo() => UIManager.Instance.Pop<PopupInfo>(popup => popup.SetInfo(
        static () => Lang.K.main_panel_character_resonance_title,
        () => Lang.K.main_panel_character_resonance_desc(Bonus(_equipment.GetEquippedResonanceLevel()), Bonus(1), Bonus(EquipmentRules.MaxLevel))));

    private static string Bonus(int resonance) => $"{EquipmentStats.GetResonanceStat(resonance) * 100:0.#}";

    private static Node MainStats() => Group(
        Row(Icon("Icon_Power", 56), Label("txtPower", static () => StatCalculator.BattlePower.Value, static power => power.GetUnitString(0))
            .Sized(50).Colored(Palette.Value).Outlined()).Spaced(8).Pinned(0.5f, 0, 0, 12),
        Row([.. ShownStats.Select(MainStat)]).Filling(36, 86, 36, 22)).OnPanel();

    private static UIButton MainStat(StatType stat) => Touchable("btn" + stat, static () => { },
        FrameArt("well").Ordered(-1), Icon(stat.GetStatImageName()?.Name, 44),
        Label("txtStat", () => StatCalculator.GetStat(stat), value => StatCategory.FormatValue(stat, value)).Sharing())
        .Explaining(stat).Padded(16, 4).High(60).Sharing();
}
