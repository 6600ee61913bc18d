using SkiaSharp;

namespace Quorvane.Progression;

/// <summary>One piece of equipment, with everything that can be done with it.</summary>
public sealed class PopupEquipmentInfo(EquipmentManager equipment, SaveManager saves) : Popup, IItemPopup<EquipmentItem>
{
    private const float Breadth = 860;

    private static readonly SKColor ResonanceColor = new(0xFF8CFAFF);

    private EquipmentItem _equip = null!;
    private List<(string Text, Tier Tier)> _tierStats = [];
    private bool _isInfoOnly;
    private bool _isOwn;
    private IDisposable? _mergeSubscription;

    /// <summary>The player's own hero wears it.</summary>
    public bool IsWorn => !_isInfoOnly && _equip.IsEquipped;

    /// <summary>It is worn already, and the player can't afford an upgrade.</summary>
    public bool CanOnlyClose => IsWorn && !equipment.CanPayUpgrade(_equip);

    private bool CanUpgrade => !_isInfoOnly && !_equip.IsFinishedUpgrade;

    private bool CanGrow => CanUpgrade || !_isInfoOnly && !_equip.IsMaxTier;

    public void SetData(EquipmentItem item) => (_equip, _isInfoOnly, _isOwn) = (item, false, true);

    /// <summary>The piece may be somebody else's.</summary>
    public void SetDataReadOnly(EquipmentItem item) => (_equip, _isInfoOnly, _isOwn) = (item, true, false);

    /// <summary>What one of the player's pieces may become.</summary>
    public void SetPreview(EquipmentItem item) => (_equip, _isInfoOnly, _isOwn) = (item, true, true);

    protected override Node Build() => Frame(static () => Lang.K.main_popup_equip_info_txt_title,
        Label("txtName", () => (_equip, _equip.Tier), static state => state._equip.GetTitle()).Styled(TextStyles.Name).Sized(40).Wide(Breadth),
        Paragraph("txtDesc", () => _equip.GetDescription()).Mid().Colored(Palette.Muted).Wide(Breadth),
        Summary(),
        Column(
            StatRow("txtDefaultStat1", () => _equip.MetaData.BaseStatType1),
            StatRow("txtDefaultStat2", () => _equip.MetaData.BaseStatType2))
            .Spaced(8).Across(Side.Stretch).Wide(Breadth),
        Column().Spaced(4).Across(Side.Stretch).Padded(20, 14).OnWell().Wide(Breadth).Each(() => _tierStats, TierRow)
            .Bound(() => _equip, (_, piece) => _tierStats = TierStatsOf(piece)),
        Cost("currencyViewer", () => _equip.IsMaxLevel ? CurrencyType.EquipmentRecipe : CurrencyType.UpgradeStone,
            () => _equip.IsMaxLevel ? _equip.AscensionPrice : _equip.LevelUpPrice).Along(Side.Middle).ShownWhile(() => CanUpgrade),
        Actions(),
        CloseButton(Close));

    protected override void Opening()
    {
        _mergeSubscription?.Dispose();
        _mergeSubscription = _isInfoOnly ? null : equipment.OnMerged.Subscribe(FollowMerge);
    }

    protected override void Closed()
    {
        _mergeSubscription?.Dispose();
        if (_isInfoOnly)
            return;
        equipment.FinishInspection(_equip);
        saves.LateSaveData();
    }

    /// <summary>Switches to the merged piece, or closes if this one was used up.</summary>
    private void FollowMerge((EquipmentItem Before, EquipmentItem After) merge)
    {
        if (_equip == merge.Before)
            _equip = merge.After;
        else if (!equipment.Owns(_equip))
            CloseQuietly();
    }

    private Flow Summary() => Row(
        EquipmentWidgets.EquipmentCell(() => _equip, size: 190).Still(),
        Column(
            StatLine("txtEquipLevel", static () => Lang.K.main_popup_equip_info_txt_level, () => $"{_equip.Level}/{_equip.MaxLevel}"),
            StatLine("txtEquipType", static () => Lang.K.main_popup_equip_info_txt_type, () => _equip.SubSlotType.GetName()),
            Row(
                Button("btnLock", Lock, Icon(() => _equip.IsLocked ? "PictoIcon_Lock_1" : "PictoIcon_Lock_Open", 48)).Neutral().Sized(100, 84),
                Button("btnDowngrade", Reset, Icon("atlas_main_icon_equipmentresethammer", 56)).Neutral().Sized(100, 84).ShownWhile(CanReset))
                .Spaced(12).ShownWhile(() => !_isInfoOnly))
            .Spaced(10).Across(Side.Stretch).Sharing())
        .Spaced(32).Padded(16, 8).Wide(Breadth);

    private Flow Actions() => Row(
        Button("btnUnEquip", TakeOff, static () => Lang.K.main_popup_equip_info_btn_unequip).Neutral().Sharing()
            .ShownWhile(() => _equip.IsEquipped && _equip.SubSlotType is not EquipmentSlotType.Weapon),
        Button("btnUpgradeAll", LevelUpAll, static () => Lang.K.main_popup_equip_info_btn_upgrade_all).Sharing()
            .ShownWhile(() => !_equip.IsMaxLevel),
        LevelUpButton(),
        Button("btnAscension", Ascend, static () => Lang.K.main_popup_equip_info_btn_ascension).Sharing()
            .ShownWhile(() => _equip.CanAscension),
        Button("btnMerge", Merge, static () => Lang.K.main_popup_equip_info_btn_merge).Sharing()
            .ShownWhile(() => _equip is { IsFinishedUpgrade: true, IsMaxTier: false }),
        Button("btnEquip", Equip, static () => Lang.K.main_popup_equip_info_btn_equip).Primary().Sharing()
            .ShownWhile(() => !_equip.IsEquipped))
        .Spaced(16).High(108).Wide(Breadth).ShownWhile(() => !_isInfoOnly);

    /// <summary>Repeats while held, until the stones run out.</summary>
    private UIButton LevelUpButton()
    {
        UIButton button = null!;
        return button = Button("btnUpgrade", LevelUp, static () => Lang.K.main_popup_equip_info_btn_upgrade).Sharing().Repeating(0.1f)
            .ShownWhile(() => !_equip.IsMaxLevel)
            .PrimaryWhile(() => _equip.IsEquipped && equipment.CanPayUpgrade(_equip), ButtonKind.Secondary);

        void LevelUp()
        {
            if (equipment.LevelUp(_equip, 1, showNotice: !button.IsRepeating))
                SFXManager.Instance.PlaySound(SFXType.Purchase);
            else
                button.LetGo();
        }
    }

    private static List<(string Text, Tier Tier)> TierStatsOf(EquipmentItem piece) =>
        [.. piece.MetaData.TierStats.Select(static (stat, tier) => (stat, Tier: (Tier)tier))
            .Where(static row => !row.stat.IsEmpty).Select(static row => (row.stat.GetText(), row.Tier))];

    /// <summary>A tier's bonus; faint until the piece reaches it.</summary>
    private Flow TierRow(Func<(string Text, Tier Tier)> row) => Row(
        Icon(() => row().Tier.GetImage()?.Name, 52),
        Paragraph("txtStat", () => row().Text).Sized(26).Left().ExplainingLinks().Sharing(),
        Icon("ui_lock", 36).ShownWhile(() => _equip.Tier < row().Tier))
        .Spaced(14).Bound(() => _equip.Tier < row().Tier, static (line, isLocked) => line.Opacity = isLocked ? 0.5f : 1);

    /// <summary>A base stat with its full-set bonus, and its value after the next upgrade.</summary>
    private Flow StatRow(string name, Func<StatType> stat) => Row(
        Icon(() => stat().GetStatImageName()?.Name, 44),
        Label("txtStatName", () => stat().GetStatName()).Colored(Palette.Muted).Left().Sharing(),
        Label(name, () => (Stat: stat(), Now(), _equip.IsEquipped), state => CurrentText(state.Stat)),
        Icon("ui_arrow", 34).ShownWhile(() => Grows(stat())),
        Label("txtNextStatValue", () => (Stat: stat(), Now()), state => EquipmentWidgets.FormatStat(state.Stat, ValueAt(state.Stat, NextContext())))
            .Colored(Palette.Good).ShownWhile(() => Grows(stat()))).Spaced(12).Padded(20, 8).OnCard().ShownWhile(() => stat() is not StatType.None);

    /// <summary>An ascension raises only one of the stats.</summary>
    private bool Grows(StatType stat) => CanGrow && ValueAt(stat, NextContext()) != ValueAt(stat, Now());

    private string CurrentText(StatType stat)
    {
        var value = ValueAt(stat, Now());
        var resonance = EquipmentWidgets.FormatStat(stat,
            _isInfoOnly || !_equip.IsEquipped ? 0 : value * EquipmentStats.GetResonanceStat(equipment.GetEquippedResonanceLevel()));
        return "+" + EquipmentWidgets.FormatStat(stat, value)
            + (resonance == EquipmentWidgets.FormatStat(stat, 0) ? "" : " " + $"(+{resonance})".Colored(ResonanceColor));
    }

    private float ValueAt(StatType stat, EquipmentStatContext context) => EquipmentStats.CalculateBaseStat(_equip.MetaData, stat, context);

    /// <summary>The player's artifacts only strengthen his own pieces.</summary>
    private EquipmentStatContext Now() => _equip.GetCurrentStatContext(typeMult: _isOwn ? EquipmentManager.GetEquippedTypeMultStat(_equip) : 0);

    /// <summary>The next level, the ascension that unlocks more, or the merge of a fully upgraded piece.</summary>
    private EquipmentStatContext NextContext()
    {
        var context = Now();
        if (!_equip.IsMaxLevel)
            return context with { Level = context.Level + 1 };
        if (!_equip.IsMaxAscension)
            return context with { Ascension = context.Ascension + 1 };
        var merged = EquipmentManager.GenerateDummyNextTier(_equip);
        return context with { Tier = merged.Tier, Grade = merged.Grade };
    }

    private bool CanReset() => _equip.Level > 1 || _equip.Grade > 0 || EquipmentManager.CanResetTier(_equip);

    private void Lock()
    {
        equipment.LockItem(_equip, !_equip.IsLocked);
        UIManager.Instance.PopToastMessage(_equip.IsLocked ? Lang.K.main_popup_equip_info_toast_lock : Lang.K.main_popup_equip_info_toast_unlock);
    }

    private void Reset() => UIManager.Instance.Pop<PopupEquipmentReset>(popup => popup.SetData(_equip, result => _equip = result));

    private void Equip()
    {
        if (!equipment.CheckUpgradeTransfer(_equip))
        {
            PutOn();
            return;
        }
        UIManager.Instance.Pop<PopupNotice>(popup => popup.SetData(Lang.K.main_notice, Lang.K.main_popup_equip_info_toast_change,
            ok: () =>
            {
                if (equipment.UpgradeTransfer(_equip))
                    PutOn();
            }, cancel: static () => { }));
    }

    private void PutOn()
    {
        equipment.Equip(_equip);
        SFXManager.Instance.PlaySound(SFXType.Equip);
        Close();
    }

    private void TakeOff()
    {
        equipment.UnEquip(_equip.SubSlotType);
        Close();
    }

    private void LevelUpAll() => equipment.LevelUp(_equip, _equip.MaxLevel - _equip.Level, showNotice: true);

    private void Ascend() => equipment.Ascend(_equip, showNotice: true);

    private void Merge() => UIManager.Instance.Pop<PopupEquipmentUpgrade>(popup => popup.SetTargetEquipment(_equip));
}
