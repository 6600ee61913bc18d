namespace Quorvane.Progression;

/// <summary>Undoes upgrades of a piece: its levels, its grades, or its tiers above A.</summary>
public sealed class PopupEquipmentReset(EquipmentManager equipment, SaveManager saves) : Popup
{
    private EquipmentItem _piece = null!;
    private Action<EquipmentItem> _onReplaced = static _ => { };
    private List<ItemBase> _refund = [];
    private Tab _currentTab;

    private enum Tab
    {
        InitLevel = 0,
        DownGrade = 1,
        Reset = 2,
    }

    /// <param name="onReplaced">Receives the piece that replaces this one.</param>
    public void SetData(EquipmentItem item, Action<EquipmentItem> onReplaced)
    {
        (_piece, _onReplaced) = (item, onReplaced);
        SelectTab(item switch
        {
            { Level: > 1 } => Tab.InitLevel,
            { Grade: > 0 } => Tab.DownGrade,
            _ => EquipmentManager.CanResetTier(item) ? Tab.Reset : Tab.InitLevel,
        });
    }

    protected override Node Build() => Frame(() => Title(_currentTab),
        Row(
            TabOf(Tab.InitLevel, static () => Lang.K.main_popup_equipment_reset_btn_init_level, static () => true),
            TabOf(Tab.DownGrade, static () => Lang.K.main_popup_equipment_reset_btn_downgrade, () => _piece.Grade > 0),
            TabOf(Tab.Reset, static () => Lang.K.main_popup_equipment_reset_btn_reset_merge, () => EquipmentManager.CanResetTier(_piece)))
            .Spaced(10).Wide(840),
        EquipmentWidgets.EquipmentCell(() => _piece, size: 180).Disabled(),
        Paragraph("txtDesc", () => Description(_currentTab)).Mid().Colored(Palette.Muted).Wide(800),
        Group(
            ItemGrid("grid", () => _refund).Filling(),
            Label("txtDescDoNotNeed", static () => Lang.K.main_popup_equipment_reset_desc_can_not_init_level).Centered().ShownWhile(() => _refund.Count == 0))
            .OnWell().Sized(840, 400),
        Cost("txtResetCurrencyAmount", static () => CurrencyType.EquipmentResetHammer, static () => 1)
            .Along(Align.Middle).ShownWhile(() => _currentTab is Tab.Reset),
        Button("btnAction", OnClickAction, () => Title(_currentTab))
            .PrimaryWhile(() => _currentTab is not Tab.Reset, ButtonKind.Danger).Guarded().Wide(480).ShownWhile(() => _refund.Count > 0),
        CloseButton(Close));

    private static string Title(Tab tab) => tab switch
    {
        Tab.InitLevel => Lang.K.main_popup_equipment_reset_title_init_level,
        Tab.DownGrade => Lang.K.main_popup_equipment_reset_title_downgrade,
        _ => Lang.K.main_popup_equipment_reset_title_reset_merge,
    };

    private static string Description(Tab tab) => tab switch
    {
        Tab.InitLevel => Lang.K.main_popup_equipment_reset_desc_init_level,
        Tab.DownGrade => Lang.K.main_popup_equipment_reset_desc_downgrade,
        _ => Lang.K.main_popup_equipment_reset_desc_reset_merge,
    };

    private UIButton TabOf(Tab tab, Func<string> text, Func<bool> isOffered) =>
        Tab($"tab{tab}", () => SelectTab(tab), text, () => _currentTab == tab).Sharing().ShownWhile(isOffered);

    private void SelectTab(Tab tab) => (_currentTab, _refund) = (tab, tab switch
    {
        Tab.InitLevel => EquipmentManager.GetLevelDownPrice(_piece),
        Tab.DownGrade => EquipmentManager.GetDownGradeRefund(_piece),
        _ => EquipmentManager.GetTierResetRefund(_piece),
    });

    private void OnClickAction()
    {
        var granted = _currentTab switch
        {
            Tab.InitLevel => equipment.InitLevel(_piece),
            Tab.DownGrade => equipment.DownGrade(_piece),
            _ => equipment.ResetTier(_piece),
        };
        if (granted.Count == 0)
            return;
        _onReplaced(granted.OfType<EquipmentItem>().FirstOrDefault(item => item.EquipmentKey == _piece.EquipmentKey) ?? _piece);
        saves.LateSaveData();
        Close();
        UIManager.Instance.PopGetReward(granted);
    }
}
