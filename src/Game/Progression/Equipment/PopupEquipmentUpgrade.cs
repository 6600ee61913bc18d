namespace Quorvane.Progression;

/// <summary>The anvil: merges a piece with ingredients from the bag below to raise its grade or tier.</summary>
public sealed class PopupEquipmentUpgrade(EquipmentManager equipment, SaveManager saves) : Popup
{
    private const float ContentWidth = 840;
    private const int Columns = 5;
    private static readonly int[] IngredientIndices = [0, 1, 2];

    private readonly List<EquipmentItem> _ingredients = [];
    private List<EquipmentItem> _items = [];
    private EquipmentItem? _target;
    private EquipmentItem? _preview;
    private EquipmentItem? _expectedIngredient;
    private EquipmentSlotType _slot = EquipmentSlotType.None;
    private Scroll? _bag;
    private Node? _anvil;

    private bool IsComplete => _target is not null && _ingredients.Count == _target.TierUpIngredientCount;

    public void SetTargetEquipment(EquipmentItem? target)
    {
        _target = target;
        _preview = target is null ? null : EquipmentManager.GenerateDummyNextTier(target);
        _expectedIngredient = target is null ? null : ExpectedIngredient(target);
        _ingredients.Clear();
    }

    protected override Node Build() => Frame(static () => Lang.K.main_popup_equip_info_btn_merge,
        _anvil = Group(
            EmptyState("atlas_main_icon_upgrade", static () => Lang.K.main_popup_equipment_upgrade_txt_empty_info, () => _target is null).Centered(),
            Anvil().Centered().ShownWhile(() => _target is not null)).OnWell().Sized(ContentWidth, 480),
        Row(
            SlotFilter(EquipmentSlotType.None),
            Row([.. EquipmentSlotTypeHelper.AllValidTypes.Select(SlotFilter)]).Spaced(12)).Spaced(12).ShownWhile(() => _target is null),
        Column(
            _bag = Bag(keepsOffset: true).Sized(ContentWidth, 560).ShownWhile(() => _target is null),
            Bag(keepsOffset: false).UpTo(560).Wide(ContentWidth).Sharing().ShownWhile(() => _target is not null)).Sharing()
            .Bound(() => (equipment.Revision, _target, _slot), (_, _) => _items = FindItems()),
        Group(
            Button("btnMergeAll", MergeAll, static () => Lang.K.main_popup_equipment_upgrade_merge_all).Guarded().Filling()
                .Bound(() => equipment.Revision, (button, _) => button.Kind = equipment.CanMergeAll ? ButtonKind.Primary : ButtonKind.Neutral)
                .ShownWhile(() => _target is null),
            Button("btnMerge", Merge,
                Label("txtMerge", () => _target is null ? 0 : _target.TierUpIngredientCount - _ingredients.Count,
                    static missing => missing > 0 ? Lang.K.main_merge_missing(missing) : Lang.K.main_popup_equip_info_btn_merge)
                    .Styled(TextStyles.Button))
                .Primary().Guarded().Filling().ShownWhile(() => _target is not null).EnabledWhile(() => IsComplete)).Sized(480, 108),
        CloseButton(GoBack));

    protected override void OnClosed()
    {
        SetTargetEquipment(null);
        ShowSlot(EquipmentSlotType.None);
    }

    private void ShowSlot(EquipmentSlotType slot)
    {
        _slot = slot;
        _bag!.Progress = 0;
    }

    private Flow Anvil() => Column(
        Label("itemName", () => (_preview, _preview?.Tier), static state => state._preview?.GetTitle() ?? "").Sized(32).Wide(ContentWidth - 60),
        Row(
            EquipmentWidgets.EquipmentCell(() => _target, _ => Choose(null), 150),
            Icon("ui_arrow", 60),
            EquipmentWidgets.EquipmentCell(() => _preview, Preview, 150),
            Column(StatChange(static kind => kind.BaseStatType1), StatChange(static kind => kind.BaseStatType2)).Spaced(8).Across(Align.Stretch).Sharing())
            .Spaced(24).Wide(ContentWidth - 60),
        Paragraph("tierStatDesc", () => _preview?.MetaData.TierStats.ElementAtOrDefault((int)_preview.Tier)?.GetText() ?? "")
            .Mid().Sized(26).Colored(Palette.Value).Wide(ContentWidth - 80).ShownWhile(() => _preview?.Tier != _target?.Tier),
        Row().Spaced(26).Along(Align.Middle).Each(() => IngredientIndices[..Math.Max(0, _target?.TierUpIngredientCount ?? 0)], IngredientSlot)).Spaced(18);

    /// <summary>Popping by type opens a second popup if the piece's own is open below.</summary>
    private static void Preview(EquipmentItem result) =>
        UIManager.Instance.Pop<PopupEquipmentInfo>(PopupType.Popup_EquipmentInfo, popup => popup.SetPreview(result));

    /// <summary>An empty slot faintly shows what belongs there.</summary>
    private Node IngredientSlot(Func<int> index) => Group(
        EquipmentWidgets.EquipmentCell(() => _ingredients.ElementAtOrDefault(index()) ?? _expectedIngredient,
            _ => RemoveIngredient(index()), 128, hidesAmount: true)
            .Bound(() => index() < _ingredients.Count, static (cell, isFilled) => cell.Opacity = isFilled ? 1 : 0.35f)).Sized(128, 128);

    private EquipmentItem? ExpectedIngredient(EquipmentItem target)
    {
        if (!target.IsTierPromotion)
            return equipment.GetPromotion(target.SubSlotType, target.Tier) ?? EquipmentManager.GeneratePromotion(target.EquipmentKey, target.Tier, 1);
        var piece = equipment.GenerateEquipment(target.EquipmentKey, target.Tier, target.Grade);
        // Any level will do, so none is shown.
        piece?.SaveData.Level = 0;
        return piece;
    }

    private Flow StatChange(Func<EquipmentData, StatType> stat) => Row(
        Icon(() => _target is null ? "" : stat(_target.MetaData).GetStatImageName()?.Name, 42),
        Label("txtCurrentStat", () => (_target, stat), static state => state._target is null ? "" : Value(state._target, state.stat)).Sharing(),
        Icon("ui_arrow", 30),
        Label("txtStat", () => (_preview, stat), static state => state._preview is null ? "" : Value(state._preview, state.stat))
            .Colored(Palette.Good).Sharing())
        .Spaced(8).Padded(14, 6).OnCard();

    private static string Value(EquipmentItem piece, Func<EquipmentData, StatType> stat) => EquipmentWidgets.FormatStat(stat(piece.MetaData),
        EquipmentStats.CalculateBaseStat(piece.MetaData, stat(piece.MetaData),
            piece.GetCurrentStatContext(typeMult: EquipmentManager.GetEquippedTypeMultStat(piece))));

    private UIButton SlotFilter(EquipmentSlotType slot) => Touchable($"btnFilter{slot}", () => ShowSlot(slot),
        new Box(Palette.Raised, 22) { Border = 6 }.Filling().Ordered(-1)
            .Bound(() => _slot == slot, static (box, isChosen) => box.BorderColor = isChosen ? Palette.Value : Palette.Ink),
        Icon(slot is EquipmentSlotType.None ? "atlas_main_icon_mainpopupinventory" : slot.GetImage()?.Name, 64).Centered()).Sized(106, 92);

    private Scroll Bag(bool keepsOffset)
    {
        var cells = ListedCells(() => _items, item => EquipmentWidgets.EquipmentCell(item, Select, ListCellSize, isListed: true)
            .Bound(() => _target is null ? !CanMerge(item()) : item().IsLocked, static (cell, isFaint) => cell.Opacity = isFaint ? 0.5f : 1)
            .With(Icon("ui_check", 84).Centered().ShownWhile(() => item() == _target || _ingredients.Contains(item()))));
        cells.Columns = Columns;
        return new Scroll(Column(cells.Wide(Columns * (ListCellSize + ListCellGap) - ListCellGap)).Padded(18, 24)) { KeepsOffset = keepsOffset }.Named("grid");
    }

    private bool CanMerge(EquipmentItem item) => !item.IsPromotion && equipment.CanMerge(item);

    /// <summary>Everything below the top tier, mergeable pieces first; once a piece is chosen, only its ingredients.</summary>
    private List<EquipmentItem> FindItems() => _target is null
        ?
        [
            .. equipment.Inventory.Where(piece => !piece.IsMaxTier && IsOfSlot(piece)).Sorted(EquipmentOrder.Tier).OrderByDescending(CanMerge),
            .. equipment.Promotions.Where(IsOfSlot).Sorted(EquipmentOrder.Tier),
        ]
        :
        [
            _target,
            .. equipment.Promotions.Where(stack => equipment.CheckMerge(_target, stack)),
            .. equipment.Inventory.Where(piece => !piece.IsEquipped && equipment.FitsMerge(_target, piece))
                .Sorted(EquipmentOrder.Tier).AsEnumerable().Reverse(),
        ];

    private bool IsOfSlot(EquipmentItem item) => _slot is EquipmentSlotType.None || item.SubSlotType == _slot;

    /// <summary>Keeps the anvil in place although the list gets shorter.</summary>
    private void Choose(EquipmentItem? target) => KeepInPlace(_anvil!, () => SetTargetEquipment(target));

    private void Select(EquipmentItem item)
    {
        if (_target is null && item.IsPromotion)
            UIManager.Instance.ShowItemDetailInfo(item);
        else if (_target is null || item == _target)
            Choose(_target is null ? item : null);
        else if (item.IsLocked)
            UIManager.Instance.PopToastMessage(Lang.K.main_popup_equipment_upgrade_toast_islocked);
        else if (_ingredients.RemoveAll(ingredient => ingredient == item) == 0)
        {
            var missingCount = _target.TierUpIngredientCount - _ingredients.Count;
            _ingredients.AddRange(Enumerable.Repeat(item, Math.Min(missingCount, item.IsPromotion ? (int)item.Amount : 1)));
        }
    }

    private void RemoveIngredient(int index)
    {
        if (index < _ingredients.Count)
            _ingredients.RemoveAt(index);
    }

    protected internal override void GoBack()
    {
        if (_target is null)
            Close();
        else
            Choose(null);
    }

    private void Merge()
    {
        if (_target is null || equipment.Merge(_target, _ingredients) is not { } result)
            return;
        Choose(null);
        FinishMerge([result.Merged, .. result.Refund]);
    }

    private void MergeAll()
    {
        var merged = equipment.MergeAll();
        if (merged.Count == 0)
            UIManager.Instance.PopToastMessage(Lang.K.main_popup_equipment_upgrade_nomerge);
        else
            FinishMerge(merged);
    }

    private void FinishMerge(IReadOnlyList<ItemBase> items)
    {
        saves.LateSaveData();
        UIManager.Instance.PopGetReward(items);
        SFXManager.Instance.PlaySound(SFXType.Merge);
    }
}
