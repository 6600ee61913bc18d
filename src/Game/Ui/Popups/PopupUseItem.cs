namespace Quorvane.Ui;

/// <summary>Opens boxes and summon tickets: shows what is in them, asks how many, grants the contents and spends them.</summary>
public sealed class PopupUseItem(ItemManager items, CurrencyManager currencies) : Popup
{
    private readonly AmountController _amount = new();
    private CurrencyItem? _box;
    private ITicketPool? _pool;
    private IReadOnlyList<ItemBase> _rewards = [];

    private CurrencyType Type => _box?.SubType ?? CurrencyType.None;

    public void SetData(CurrencyItem box)
    {
        (_box, _pool) = (box, TicketPools.Of(box.SubType));
        _rewards = _pool is null ? currencies.GetUsableReward(box.SubType) : SetEqualChances(_pool.GetCandidates(box.SubType));
        _amount.SetData(1, currencies.GetAmount(box.SubType));
    }

    protected override Node Build() => Frame(() => Lang.K.main_popup_use_item_title,
        Row(
            ItemCell(() => _box, 150),
            Column(
                Label("txtItemName", () => _box, static box => box?.GetName() ?? "").Styled(TextStyles.Name).Left()
                    .Colored(() => Palette.TextOf(_box?.Tier ?? Tier.None)),
                Paragraph("txtItemDesc", () => _box?.GetDescription() ?? "").Sized(28).Colored(Palette.Muted)).Across(Align.Stretch).Sharing())
            .Spaced(32).Wide(800),
        Label(() => Lang.K.main_popup_use_item_txt_using_desc).Colored(Palette.Muted),
        Column(Scroll("rewardScrollRect", Column(Tiles(0).Spaced(12, 30).Each(() => _rewards, RewardOf)).Across(Align.Stretch).Padded(20, 24))
            .UpTo(760)).Across(Align.Stretch).OnWell().Wide(InnerWidth),
        _amount.Build(),
        Row(
            Button("btnCancel", Close, () => Lang.K.main_cancel).Wide(360),
            Button("btnUse", Use, () => Lang.K.main_use).Primary().Guarded().Wide(360).EnabledWhile(() => !_amount.Current.IsZero)).Spaced(24),
        CloseButton(Close));

    private Flow RewardOf(Func<ItemBase> reward) => Column(
        ItemCell(reward, 130, amount: static () => ""),
        Label("txtAmount", () => (reward(), _amount.Current), values => AmountText(values.Item1, values.Current)).Styled(TextStyles.Small).High(30),
        Label("txtChance", () => reward().DropChance, PopupGetChanceInfo.ChanceText).Styled(TextStyles.Small).Colored(Palette.Value).High(30))
        .Spaced(8).Wide(184);

    /// <summary>Certain rewards are shown for all boxes, random ones for a single box.</summary>
    private string AmountText(ItemBase reward, BigInteger boxes)
    {
        var factor = _pool is null && reward.DropChance is <= 0 or >= 1 ? BigInteger.Max(1, boxes) : 1;
        if (reward is not ItemRewardPreview { PreviewMax.IsZero: false } preview)
            return reward.Amount > 0 ? "x" + (reward.Amount * factor).GetUnitString() : "";
        var min = "x" + (preview.PreviewMin * factor).GetUnitString();
        return preview.PreviewMin == preview.PreviewMax ? min : $"{min}~{(preview.PreviewMax * factor).GetUnitString()}";
    }

    private void Use()
    {
        var count = _amount.Current;
        if (count.IsZero || !items.CheckAmount(Type, count, showNotice: true))
            return;
        // The first chapters yield no stones yet.
        if (_pool is null && _rewards is [{ Amount.IsZero: true }])
        {
            UIManager.Instance.PopToastMessage(Lang.K.main_item_challenge_cell_txt_lock_description(ContentLevels.ShardChapter));
            return;
        }
        var trace = _pool?.TraceOf(Type) ?? ItemTrace.UsingItem;
        var granted = Grant(count);
        if (granted.Count == 0)
        {
            Log.Error($"[PopupUseItem] {Type} grants nothing; none is spent.");
            return;
        }
        items.Use(Type, count, ActionLogType.Action, ActionLogDetailType.Use, trace);
        Close();
        UIManager.Instance.PopGetReward(granted);
    }

    private List<ItemBase> Grant(BigInteger count)
    {
        if (_pool is not null)
            return _pool.Draw(Type, (int)BigInteger.Min(count, int.MaxValue));
        if (Type == CurrencyType.RandomRewardBox)
            return items.Add(currencies.OpenRandomRewardBox((int)BigInteger.Min(count, int.MaxValue)),
                ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.UsingItem, isMerge: true);
        return _rewards.Count == 0
            ? []
            : items.Add(_rewards[0].Clone(_rewards[0].Amount * count), ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.UsingItem, isMerge: true);
    }

    private static IReadOnlyList<ItemBase> SetEqualChances(IReadOnlyList<ItemBase> candidates)
    {
        foreach (var candidate in candidates)
            candidate.DropChance = 1f / candidates.Count;
        return candidates;
    }
}
