using SkiaSharp;

namespace Quorvane.Progression;

/// <summary>One piece of equipment, with everything that can be done with it.</summary>
public sealed class PopupEquipmentInfo(EquipmentManager equipment, SaveManager saves) : Popup, IItemPopup<EquipmentItem>
{
    private const float ContentWidth = 860;

    private static readonly SKColor ResonanceColor = new(0xFF8CFAFF);

    private EquipmentItem _piece = null!;
    private List<(string Text, Tier Tier)> _tierStats = [];
    private bool _isInfoOnly;
    private bool _isOwn;
    private IDisposable? _mergeSubscription;

    /// <summary>The player's own hero wears it.</summary>
    public bool IsWorn => !_isInfoOnly && _piece.IsEquipped;

    /// <summary>It is worn already, and the player can't afford an upgrade.</summary>
    public bool CanOnlyClose => IsWorn && !equipment.CanPayUpgrade(_piece);

    private bool CanUpgrade => !_isInfoOnly && !_piece.IsFinishedUpgrade;

    private bool CanGrow => CanUpgrade || !_isInfoOnly && !_piece.IsMaxTier;

    public void SetData(EquipmentItem item) => (_piece, _isInfoOnly, _isOwn) = (item, false, true);

    /// <summary>The piece may be somebody else's.</summary>
    public void SetDataReadOnly(EquipmentItem item) => (_piece, _isInfoOnly, _isOwn) = (item, true, false);

    /// <summary>What one of the player's pieces may become.</summary>
    public void SetPreview(EquipmentItem item) => (_piece, _isInfoOnly, _isOwn) = (item, true, true);

    protected override Node Build() => Frame(static () => Lang.K.main_popup_equip_info_txt_title,
        Label("txtName", () => (_piece, _piece.Tier), static state => state._piece.GetTitle()).Styled(TextStyles.Name).Sized(40).Wide(ContentWidth),
        Paragraph("txtDesc", () => _piece.GetDescription()).Mid().Colored(Palette.Muted).Wide(ContentWidth),
        Summary(),
        Column(
            StatRow("txtDefaultStat1", () => _piece.MetaData.BaseStatType1),
            StatRow("txtDefaultStat2", () => _piece.MetaData.BaseStatType2))
            .Spaced(8).Across(Align.Stretch).Wide(ContentWidth),
        Column().Spaced(4).Across(Align.Stretch).Padded(20, 14).OnWell().Wide(ContentWidth).Each(() => _tierStats, TierRow)
            .Bound(() => _piece, (_, piece) => _tierStats = TierStatsOf(piece)),
        Cost("currencyViewer", () => _piece.IsMaxLevel ? CurrencyType.EquipmentRecipe : CurrencyType.UpgradeStone,
            () => _piece.IsMaxLevel ? _piece.AscensionPrice : _piece.LevelUpPrice).Along(Align.Middle).ShownWhile(() => CanUpgrade),
        Actions(),
        CloseButton(Close));

    protected override void OnOpening()
    {
        _mergeSubscription?.Dispose();
        _mergeSubscription = _isInfoOnly ? null : equipment.OnMerged.Subscribe(FollowMerge);
    }

    protected override void OnClosed()
    {
        _mergeSubscription?.Dispose();
        if (_isInfoOnly)
            return;
        equipment.FinishInspection(_piece);
        saves.LateSaveData();
    }

    /// <summary>Switches to the merged piece, or closes if this one was used up.</summary>
    private void FollowMerge((EquipmentItem Before, EquipmentItem After) merge)
    {
        if (_piece == merge.Before)
            _piece = merge.After;
        else if (!equipment.Owns(_piece))
            CloseQuietly();
    }

    private Flow Summary() => Row(
        EquipmentWidgets.EquipmentCell(() => _piece, size: 190).Disabled(),
        Column(
            StatLine("txtEquipLevel", static () => Lang.K.main_popup_equip_info_txt_level, () => $"{_piece.Level}/{_piece.MaxLevel}"),
            StatLine("txtEquipType", static () => Lang.K.main_popup_equip_info_txt_type, () => _piece.SubSlotType.GetName()),
            Row(
                Button("btnLock", Lock, Icon(() => _piece.IsLocked ? "PictoIcon_Lock_1" : "PictoIcon_Lock_Open", 48)).Neutral().Sized(100, 84),
                Button("btnDowngrade", Reset, Icon("atlas_main_icon_equipmentresethammer", 56)).Neutral().Sized(100, 84).ShownWhile(CanReset))
                .Spaced(12).ShownWhile(() => !_isInfoOnly))
            .Spaced(10).Across(Align.Stretch).Sharing())
        .Spaced(32).Padded(16, 8).Wide(ContentWidth);

    private Flow Actions() => Row(
        Button("btnUnEquip", UnEquip, static () => Lang.K.main_popup_equip_info_btn_unequip).Neutral().Sharing()
            .ShownWhile(() => _piece.IsEquipped && _piece.SubSlotType is not EquipmentSlotType.Weapon),
        Button("btnUpgradeAll", LevelUpAll, static () => Lang.K.main_popup_equip_info_btn_upgrade_all).Sharing()
            .ShownWhile(() => !_piece.IsMaxLevel),
        BuyButton("btnUpgrade", showNotice => equipment.LevelUp(_piece, 1, showNotice),
            Label(static () => Lang.K.main_popup_equip_info_btn_upgrade).Styled(TextStyles.Button)).Sharing()
            .ShownWhile(() => !_piece.IsMaxLevel)
            .PrimaryWhile(() => _piece.IsEquipped && equipment.CanPayUpgrade(_piece), ButtonKind.Secondary),
        Button("btnAscension", Ascend, static () => Lang.K.main_popup_equip_info_btn_ascension).Sharing()
            .ShownWhile(() => _piece.CanAscension),
        Button("btnMerge", Merge, static () => Lang.K.main_popup_equip_info_btn_merge).Sharing()
            .ShownWhile(() => _piece is { IsFinishedUpgrade: true, IsMaxTier: false }),
        Button("btnEquip", Equip, static () => Lang.K.main_popup_equip_info_btn_equip).Primary().Sharing()
            .ShownWhile(() => !_piece.IsEquipped))
        .Spaced(16).High(108).Wide(ContentWidth).ShownWhile(() => !_isInfoOnly);

    private static List<(string Text, Tier Tier)> TierStatsOf(EquipmentItem piece) =>
        [.. piece.MetaData.TierStats.Select(static (stat, tier) => (stat, Tier: (Tier)tier))
            .Where(static row => !row.stat.IsEmpty).Select(static row => (row.stat.GetText(), row.Tier))];

    /// <summary>A tier's bonus; faint until the piece reaches it.</summary>
    private Flow TierRow(Func<(string Text, Tier Tier)> row) => Row(
        Icon(() => row().Tier.GetImage()?.Name, 52),
        Paragraph("txtStat", () => row().Text).Sized(26).Left().ExplainingLinks().Sharing(),
        Icon("ui_lock", 36).ShownWhile(() => _piece.Tier < row().Tier))
        .Spaced(14).Bound(() => _piece.Tier < row().Tier, static (line, isLocked) => line.Opacity = isLocked ? 0.5f : 1);

    /// <summary>A base stat with its full-set bonus, and its value after the next upgrade.</summary>
    private Flow StatRow(string name, Func<StatType> stat) => Row(
        Icon(() => stat().GetStatImageName()?.Name, 44),
        Label("txtStatName", () => stat().GetStatName()).Colored(Palette.Muted).Left().Sharing(),
        Label(name, () => (Stat: stat(), CurrentContext(), _piece.IsEquipped), state => CurrentText(state.Stat)),
        Icon("ui_arrow", 34).ShownWhile(() => Grows(stat())),
        Label("txtNextStatValue", () => (Stat: stat(), CurrentContext()), state => EquipmentWidgets.FormatStat(state.Stat, ValueAt(state.Stat, NextContext())))
            .Colored(Palette.Good).ShownWhile(() => Grows(stat()))).Spaced(12).Padded(20, 8).OnCard().ShownWhile(() => stat() is not StatType.None);

    /// <summary>An ascension raises only one of the stats.</summary>
    private bool Grows(StatType stat) => CanGrow && ValueAt(stat, NextContext()) != ValueAt(stat, CurrentContext());

    private string CurrentText(StatType stat)
    {
        var value = ValueAt(stat, CurrentContext());
        var resonance = EquipmentWidgets.FormatStat(stat,
            _isInfoOnly || !_piece.IsEquipped ? 0 : value * EquipmentStats.GetResonanceStat(equipment.GetEquippedResonanceLevel()));
        return "+" + EquipmentWidgets.FormatStat(stat, value)
            + (resonance == EquipmentWidgets.FormatStat(stat, 0) ? "" : " " + $"(+{resonance})".Colored(ResonanceColor));
    }

    private float ValueAt(StatType stat, EquipmentStatContext context) => EquipmentStats.CalculateBaseStat(_piece.MetaData, stat, context);

    /// <summary>The player's artifacts only strengthen his own pieces.</summary>
    private EquipmentStatContext CurrentContext() => _piece.GetCurrentStatContext(typeMult: _isOwn ? EquipmentManager.GetEquippedTypeMultStat(_piece) : 0);

    /// <summary>The next level, the ascension that unlocks more, or the merge of a fully upgraded piece.</summary>
    private EquipmentStatContext NextContext()
    {
        var context = CurrentContext();
        if (!_piece.IsMaxLevel)
            return context with { Level = context.Level + 1 };
        if (!_piece.IsMaxAscension)
            return context with { Ascension = context.Ascension + 1 };
        var merged = EquipmentManager.GenerateDummyNextTier(_piece);
        return context with { Tier = merged.Tier, Grade = merged.Grade };
    }

    private bool CanReset() => _piece.Level > 1 || _piece.Grade > 0 || EquipmentManager.CanResetTier(_piece);

    private void Lock()
    {
        equipment.LockItem(_piece, !_piece.IsLocked);
        UIManager.Instance.PopToastMessage(_piece.IsLocked ? Lang.K.main_popup_equip_info_toast_lock : Lang.K.main_popup_equip_info_toast_unlock);
    }

    private void Reset() => UIManager.Instance.Pop<PopupEquipmentReset>(popup => popup.SetData(_piece, result => _piece = result));

    private void Equip()
    {
        if (!equipment.CheckUpgradeTransfer(_piece))
        {
            EquipAndClose();
            return;
        }
        UIManager.Instance.Pop<PopupNotice>(popup => popup.SetData(Lang.K.main_notice, Lang.K.main_popup_equip_info_toast_change,
            ok: () =>
            {
                if (equipment.UpgradeTransfer(_piece))
                    EquipAndClose();
            }, cancel: static () => { }));
    }

    private void EquipAndClose()
    {
        equipment.Equip(_piece);
        SFXManager.Instance.PlaySound(SFXType.Equip);
        Close();
    }

    private void UnEquip()
    {
        equipment.UnEquip(_piece.SubSlotType);
        Close();
    }

    private void LevelUpAll() => equipment.LevelUp(_piece, _piece.MaxLevel - _piece.Level, showNotice: true);

    private void Ascend() => equipment.Ascend(_piece, showNotice: true);

    private void Merge() => UIManager.Instance.Pop<PopupEquipmentUpgrade>(popup => popup.SetTargetEquipment(_piece));
}
