namespace Quorvane.Progression;

/// <summary>The bag: all equipment not worn.</summary>
public sealed class PanelCharacterEquipment : Flow
{
    private const int Columns = 6;

    private readonly EquipmentManager _equipment;
    private readonly INavigationManager _navigation;
    private readonly SaveManager _saves;
    private List<EquipmentItem> _items = [];
    private EquipmentOrder _order;

    public PanelCharacterEquipment(EquipmentManager equipment, INavigationManager navigation, SaveManager saves) : base(isRow: false)
    {
        (_equipment, _navigation, _saves) = (equipment, navigation, saves);
        this.Spaced(12).Padded(40, 16).Across(Align.Stretch)
            .Bound(() => (_equipment.Revision, _order), (_, _) => _items = SortItems())
            .With(Header(), Bag(), Actions());
    }

    private Flow Header() => Row(
        Label("txtTitle", () => _items.Count, static count => $"{Lang.K.main_panel_character_equip_title} {count.ToString().Colored(Palette.Value)}")
            .Colored(Palette.Muted).Left().Sharing(),
        Label("txtFilterTitle", static () => Lang.K.main_panel_character_equip_btn_filter).Sized(26).Colored(Palette.Muted),
        Button("btnFilter", ApplyFilter, Label("txtFilter", () => _order, static order => GetFilterText(order)).Sized(29).Outlined())
            .Neutral().Sized(240, 84))
        .Padded(24, 0);

    private Node Bag() => Group(
        Grid().Filling().Bound(() => _order, static (list, _) => list.Progress = 0),
        Paragraph("txtEmpty", static () => Lang.K.main_panel_character_equip_empty).Mid().Colored(Palette.Muted).Centered().Wide(700)
            .ShownWhile(() => _items.Count == 0))
        .Sharing();

    private Flow Actions() => Row(
        Button("btnMerge", static () => UIManager.Instance.Pop(PopupType.Popup_EquipmentUpgrade), static () => Lang.K.main_panel_character_equip_btn_merge)
            .WithIcon("atlas_main_icon_upgrade").Sharing().Badged(() => _equipment.IsBadgeMerge.CurrentValue),
        Button("btnSummon", () => _navigation.NavigateTo(ViewLocale.Shop), static () => Lang.K.main_panel_character_equip_summon)
            .WithIcon("atlas_main_icon_equipgoldenkey").Sharing().ShownWhile(() => _navigation.CanOffer(ViewLocale.Shop)),
        Button("btnAutoEquip", AutoEquip, static () => Lang.K.main_panel_character_equip_recommendequip)
            .PrimaryWhile(() => _equipment.IsBadgeAutoEquip.CurrentValue).Sharing().Badged(() => _equipment.IsBadgeAutoEquip.CurrentValue))
        .Spaced(20).High(108);

    private static string GetFilterText(EquipmentOrder order) => order switch
    {
        EquipmentOrder.Slot => Lang.K.main_panel_character_equip_btn_filter_slot,
        EquipmentOrder.Level => Lang.K.main_panel_character_equip_btn_filter_level,
        _ => Lang.K.main_panel_character_equip_btn_filter_tier,
    };

    /// <summary>The generic merge ingredients come last.</summary>
    private List<EquipmentItem> SortItems() =>
        [.. _equipment.Inventory.Where(piece => !piece.IsEquipped).Sorted(_order), .. _equipment.Promotions.Sorted(EquipmentOrder.Tier)];

    private Scroll Grid()
    {
        var cells = ListedCells(() => _items, item => EquipmentWidgets.EquipmentCell(item, Open, ListCellSize, isListed: true)
            .Badged(() => !item().IsPromotion && _equipment.GetSlotEquipment(item().SubSlotType) is null));
        cells.Columns = Columns;
        return Scroll("grid", Column(cells.Wide(Columns * (ListCellSize + ListCellGap) - ListCellGap)).Padded(20, 24));
    }

    private static void Open(EquipmentItem item)
    {
        if (item.IsPromotion)
            UIManager.Instance.ShowItemDetailInfo(item);
        else
            UIManager.Instance.Pop<PopupEquipmentInfo>(popup => popup.SetData(item));
    }

    private void ApplyFilter() => _order = (EquipmentOrder)(((int)_order + 1) % Enum.GetValues<EquipmentOrder>().Length);

    private void AutoEquip()
    {
        if (_equipment.AutoEquip().Count == 0)
        {
            UIManager.Instance.PopToastMessage(Lang.K.main_panel_character_equip_best_of_kind);
            return;
        }
        _saves.LateSaveData();
        SFXManager.Instance.PlaySound(SFXType.Equip);
    }
}
