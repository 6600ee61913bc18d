namespace Quorvane.Progression;

/// <summary>All runes. To equip one, the player picks the rune and then its slot, or the other way round.</summary>
public sealed class RuneCollection : Flow
{
    private const int Columns = 6;
    private const float SlotSize = 136;

    private readonly RuneManager _runes;
    private readonly SaveManager _saves;
    private IReadOnlyList<RuneItem> _shownRunes = [];
    private RuneItem? _runeToEquip;
    private RuneSlot _pendingSlot;

    public RuneCollection(RuneManager runes, SaveManager saves) : base(isRow: false)
    {
        (_runes, _saves) = (runes, saves);
        this.Spaced(10).Across(Align.Stretch).With(
            Grid().Sharing(),
            Row(
                Button("btnInfo", static () => UIManager.Instance.Pop(PopupType.Popup_RuneStatus), Icon("atlas_main_status", 48)).Neutral().Sized(100, 92),
                Button("btnDissolveAll", DissolveAll, static () => Lang.K.main_rune_dissolve_all).Guarded().Sharing(),
                Button("btnLevelUpAll", LevelUpAll, static () => Lang.K.main_popup_equip_info_btn_upgrade_all)
                    .PrimaryWhile(() => _runes.CanLevelUpAny, ButtonKind.NotYet).Guarded().Sharing())
                .Spaced(16).High(96).ShownWhile(() => _pendingSlot is RuneSlot.None),
            Row(
                Label("txtSelect", static () => Lang.K.main_popup_rune_select).Styled(TextStyles.Name).Sharing(),
                Button("btnCloseSelect", ResetSelection, Icon("ui_close", 40)).Neutral().As(KeyRole.Back).Sized(100, 92))
                .Spaced(16).High(96).ShownWhile(() => _pendingSlot is not RuneSlot.None));
    }

    /// <summary>The three slots around the hero, with a hint while the player has to choose one.</summary>
    internal Node SlotViews(Action showCollection) => Group(
        SlotView(RuneSlot.Left, showCollection).CenterAt(140, 420),
        SlotView(RuneSlot.Center, showCollection).CenterAt(540, 214),
        SlotView(RuneSlot.Right, showCollection).CenterAt(940, 420),
        // Covers the hero's stats, which don't matter now.
        Row(
            Label("txtEquipGuide", () => _runeToEquip,
                _ => Lang.K.main_popup_rune_equip_select_slot(string.Join("/", SlotsFor(_runeToEquip).Select(RuneWidgets.SlotName))))
                .Sized(36).Sharing(),
            Button("btnCloseEquipGuide", () => _runeToEquip = null, Icon("ui_close", 40)).Neutral().As(KeyRole.Back).Sized(92, 92))
            .Padded(44, 0).OnPanel().BlockingTouch().At(24, 706, 1032, 168).ShownWhile(() => _runeToEquip is not null)).Filling();

    /// <summary>Clears a pending choice, and sorts in runes found since.</summary>
    internal void ResetSelection()
    {
        _runeToEquip = null;
        _pendingSlot = RuneSlot.None;
        ShowAll();
    }

    private UIButton SlotView(RuneSlot slot, Action showCollection)
    {
        var isGlowing = () => _pendingSlot == slot || _runeToEquip is not null && _runes.CanEquip(_runeToEquip, slot) is RuneEquipResult.Success;
        return Touchable("slot" + slot, () => ClickSlot(slot, showCollection),
            Icon("rays", SlotSize * 1.9f).Centered().Rotating().Ordered(-1).ShownWhile(isGlowing),
            new Box(default, 30) { Border = 8, BorderColor = Palette.Value }.Filling(-14).Ordered(1).ShownWhile(isGlowing),
            Group(FrameArt("well"), Icon("atlas_main_icon_characterrune", 76).Centered().Faded(0.4f)).Filling(),
            Icon("ui_lock", 52).Centered().ShownWhile(() => !_runes.IsSlotUnlocked(slot)),
            Group(TierCell(SlotSize, () => _runes.GetEquipped(slot)?.Tier ?? Tier.None, () => _runes.GetEquipped(slot)?.GetImage()?.Name),
                CellAmount("txtLevel", () => _runes.GetEquipped(slot) is { } rune ? Lang.K.main_level(rune.Level) : "")).Filling()
                .ShownWhile(() => _runes.GetEquipped(slot) is not null),
            Label(() => RuneWidgets.SlotName(slot)).Styled(TextStyles.Small.Outlined()).Pinned(0.5f, 1, 0, -36)
                .Bound(isGlowing, static (name, isFramed) => name.Shift = new Vector2(0, isFramed ? 14 : 0)))
            .Sized(SlotSize, SlotSize);
    }

    private Scroll Grid()
    {
        var cells = ListedCells(() => _shownRunes, rune => RuneWidgets.RuneCell(rune, ClickRune, ListCellSize), below: 44);
        cells.Columns = Columns;
        return Scroll("grid", Column(cells.Wide(Columns * (ListCellSize + ListCellGap) - ListCellGap)).Padded(20, 24))
            .Bound(() => _pendingSlot, static (list, _) => list.Progress = 0);
    }

    private bool CanLevelUp(RuneItem rune) => _runes.CheckAvailableLevelUp(rune, useMasterPiece: false, showNotice: false);

    /// <summary>Upgradable runes first. The order stays fixed while the player looks at them.</summary>
    private void ShowAll() =>
        _shownRunes = [.. _runes.GetRuneList().OrderByDescending(CanLevelUp).ThenByDescending(rune => rune.IsOwned).ThenByDescending(rune => rune.Tier)];

    private void ClickSlot(RuneSlot slot, Action showCollection)
    {
        if (_runeToEquip is { } runeToEquip)
        {
            if (Equip(runeToEquip, slot))
                _runeToEquip = null;
            return;
        }
        if (!_runes.IsSlotUnlocked(slot))
        {
            UIManager.Instance.PopToastMessage(UnlockText(slot));
            return;
        }
        var wasPending = _pendingSlot == slot;
        ResetSelection();
        if (_runes.GetEquipped(slot) is { } worn)
            OpenInfo(worn);
        else if (!wasPending)
            ShowEquippable(slot, showCollection);
    }

    private void ShowEquippable(RuneSlot slot, Action showCollection)
    {
        var equippableRunes = _runes.GetEquippable(slot).OrderByDescending(static rune => rune.Tier).ToList();
        if (equippableRunes.Count == 0)
        {
            UIManager.Instance.PopToastMessage(Lang.K.main_rune_slot_no_equippable);
            return;
        }
        showCollection();
        (_pendingSlot, _shownRunes) = (slot, equippableRunes);
    }

    private void ClickRune(RuneItem rune)
    {
        if (_pendingSlot is RuneSlot.None)
            OpenInfo(rune);
        else if (Equip(rune, _pendingSlot))
            ResetSelection();
    }

    private void OpenInfo(RuneItem rune)
    {
        _runeToEquip = null;
        UIManager.Instance.Pop<PopupRuneInfo>(popup => popup.SetData(rune, chosen => _runeToEquip = chosen));
    }

    private bool Equip(RuneItem rune, RuneSlot slot)
    {
        var result = _runes.CanEquip(rune, slot);
        if (result is not RuneEquipResult.Success)
        {
            UIManager.Instance.PopToastMessage(result switch
            {
                RuneEquipResult.SlotLocked => UnlockText(slot),
                RuneEquipResult.TierMismatch => Lang.K.main_rune_slot_tier_mismatch,
                RuneEquipResult.DuplicatedType => Lang.K.main_popup_rune_equip_duplicate_type,
                _ => Lang.K.main_rune_slot_equip_fail,
            });
            return false;
        }
        _runes.Equip(rune, slot);
        _saves.LateSaveData();
        SFXManager.Instance.PlaySound(SFXType.Equip);
        return true;
    }

    /// <summary>Slots that accept the rune now, or else those of its tier.</summary>
    private IEnumerable<RuneSlot> SlotsFor(RuneItem? rune)
    {
        RuneSlot[] slots = [RuneSlot.Left, RuneSlot.Center, RuneSlot.Right];
        var available = slots.Where(slot => _runes.CanEquip(rune, slot) is RuneEquipResult.Success).ToList();
        return available.Count > 0 || rune is null ? available : slots.Where(slot => RuneManager.IsTierAllowed(rune.Tier, slot));
    }

    private static string UnlockText(RuneSlot slot) =>
        slot is RuneSlot.Center ? Lang.K.main_rune_slot_unlock_center
        : slot is RuneSlot.Right ? Lang.K.main_rune_slot_unlock_right
        : Lang.K.main_rune_slot_locked;

    private void DissolveAll()
    {
        var essence = _runes.DissolveAll();
        if (essence <= 0)
            UIManager.Instance.PopToastMessage(Lang.K.main_rune_dissolve_empty);
        else
            UIManager.Instance.PopGetReward([new CurrencyItem(CurrencyType.RuneEssence, essence)]);
    }

    private void LevelUpAll()
    {
        var levels = _runes.LevelUpAll();
        if (levels > 0)
            _saves.LateSaveData();
        UIManager.Instance.PopToastMessage(levels > 0 ? Lang.K.main_rune_levelup_all_done(levels) : Lang.K.main_rune_levelup_all_empty);
    }
}
