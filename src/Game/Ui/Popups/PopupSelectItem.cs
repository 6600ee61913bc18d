namespace Quorvane.Ui;

/// <summary>Exchanges a selection ticket for the item the player picks.</summary>
public sealed class PopupSelectItem(ItemManager items) : Popup
{
    private CurrencyItem? _ticket;
    private ITicketPool? _pool;
    private IReadOnlyList<ItemBase> _candidates = [];
    private ItemBase? _selected;

    public void SetData(CurrencyType ticket)
    {
        (_ticket, _selected, _pool) = (new CurrencyItem(ticket, 1), null, TicketPools.Of(ticket));
        _candidates = _pool?.GetCandidates(ticket) ?? [];
    }

    protected override Node Build() => Frame(() => Lang.K.main_select,
        Row(
            ItemCell(() => _ticket, 150),
            Column(
                Label("useItemName", () => _ticket, static ticket => ticket?.GetName() ?? "").Styled(TextStyles.Name).Sized(42).Left()
                    .Colored(() => Palette.TextOf(_ticket?.Tier ?? Tier.None)),
                Paragraph("useItemDesc", () => _ticket?.GetDescription() ?? "").Sized(28).Colored(Palette.Muted)).Across(Align.Stretch).Sharing())
            .Spaced(32).Wide(800),
        Column(Scroll("selectScroll", Column(ListedCells(() => _candidates, CandidateCell)).Across(Align.Stretch).Padded(18, 26))
            .UpTo(960)).Across(Align.Stretch).OnWell().Wide(InnerWidth),
        Button("btnConfirm", Confirm, () => Lang.K.main_select).Primary().Guarded().Wide(420).EnabledWhile(() => _selected is not null),
        CloseButton(Close));

    protected override void OnClosed() => _selected = null;

    private Node CandidateCell(Func<ItemBase> candidate)
    {
        UIButton cell = null!;
        cell = ItemCell(candidate, ListCellSize, item =>
        {
            _selected = item;
            _pool?.ShowInfo(item, cell);
        }, () => _pool?.GetLevelText(candidate()) ?? "");
        return cell.With(new Box(SkiaSharp.SKColors.Transparent, 26) { Border = 8, BorderColor = Palette.Value }.Filling(-8)
            .ShownWhile(() => _selected is not null && ReferenceEquals(_selected, candidate())));
    }

    private void Confirm()
    {
        if (_selected is null || _ticket is null || _pool is null || !items.CheckAmount(_ticket.SubType, 1, showNotice: true))
            return;
        var trace = _pool.TraceOf(_ticket.SubType);
        var grant = _selected.Type == ItemType.Equipments ? _selected.Clone() : _selected.Clone(1);
        var granted = items.Add(grant, ActionLogType.Action, ActionLogDetailType.Reward, trace, isMerge: true);
        if (granted.Count == 0)
        {
            Log.Error($"[PopupSelectItem] {_selected.GetKey()} can't be granted for {_ticket.SubType}; no ticket is spent.");
            return;
        }
        items.Use(_ticket.SubType, 1, ActionLogType.Action, ActionLogDetailType.Use, trace);
        Close();
        UIManager.Instance.PopGetReward(granted);
    }
}
