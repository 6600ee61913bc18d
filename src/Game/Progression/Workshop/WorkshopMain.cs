namespace Quorvane.Progression;

/// <summary>The lobby's workbench, which makes stones by hand or automatically.</summary>
public sealed class WorkshopMain : Node
{
    private const float SlotSize = 92;

    private readonly SpiritStoneManager _stones;
    private readonly ItemManager _items;
    private readonly IContentLockManager _locks;
    private readonly INavigationManager _navigation;
    private readonly SaveManager _saves;

    /// <summary>Stones offered to the player since automatic mode started.</summary>
    private readonly List<SpiritStoneItem> _offeredStones = [];

    /// <summary>Progress of the next automatic batch.</summary>
    private float _autoProgress;

    /// <summary>What automatic mode has sold so far.</summary>
    private (int Count, int Shards) _sold;

    public WorkshopMain(
        SpiritStoneManager stones, ItemManager items, IContentLockManager locks, INavigationManager navigation, SkillManager skills, SaveManager saves)
    {
        (_stones, _items, _locks, _navigation, _saves) = (stones, items, locks, navigation, saves);
        this.Named("Workshop").Sized(688, 248).OnCard().With(
            CreateButton().At(14, 13, 150, 124),
            Label("txt_workshopLevel", () => (_stones.Workshop.Level, Sold: IsAuto ? _sold : default), static state => state.Sold.Count > 0
                ? Lang.K.main_workshop_sold(state.Sold.Count, state.Sold.Shards)
                : $"{Lang.K.main_workshop} {Lang.K.main_level(state.Level).Colored(Palette.Value)}").Sized(32).Left().At(186, 18, 270, 50),
            Gauge("txt_workshopEXP", () => _stones.Workshop.Exp.ToBigInteger(),
                () => _stones.Workshop.IsMaxLevel ? 0 : _stones.Workshop.GoalExp.ToBigInteger(), Palette.Experience)
                .At(186, 80, 264, 44),
            AutoButton().At(468, 21, 98, 108),
            Button("btnInventory", () => UIManager.Instance.Pop(new WorkshopInventory(_stones, skills)), Icon("atlas_main_icon_mainpopupinventory", 64))
                .Neutral().At(576, 21, 98, 108),
            Label("txtInventoryCount", () => _stones.Inventory.Count, static count => $"{count}/{SpiritStoneManager.MaxStoreCount}")
                .Styled(TextStyles.Small.Outlined()).At(576, 88, 98, 32))
            .With(Row([.. SpiritStoneManager.ValidAttributes.Select(element => StoneWidgets.StoneSlot(_stones, element, SlotSize, StoneWidgets.ShowStone))])
                .Spaced(19).At(20, 144))
            .WhenShown(bench => bench.Start(AutoCreate()))
            .Bound(() => IsAuto && !IsOutOfShards, (_, isWorking) =>
            {
                // This also runs when the lobby reopens while the bench works.
                if (!isWorking)
                    ShowSummary();
            });
        _stones.Workshop.WorkshopLevel.Skip(1).Subscribe(static level => UIManager.Instance.PopToastMessage(Lang.K.main_workshop_main_txt_level_up(level)));
    }

    private bool IsAuto
    {
        get => _stones.AutoStoneSetting.isAutoCreate;
        set => _stones.AutoStoneSetting.isAutoCreate = value;
    }

    private bool HasShards => _items.CheckAmount(CurrencyType.EquipStone, SpiritStoneManager.Price);

    private bool CanCraft => _stones.PendingStone is null && HasShards;

    private bool IsCrafting => IsAuto && CanCraft;

    /// <summary>Selling a waiting stone may bring more shards.</summary>
    private bool IsOutOfShards => _stones.PendingStone is null && !HasShards;

    /// <summary>Shows the price, or the stone that waits for a decision.</summary>
    private UIButton CreateButton() => Button("createButton", Create,
        Column(
            Icon("atlas_main_icon_equipstone", 60),
            Label("txt_oreAmount", () => _items.Get(CurrencyType.EquipStone), static shards => $"{shards.GetUnitString()}/{SpiritStoneManager.Price}")
                .Styled(TextStyles.Small.Outlined()).RedWhile(() => !HasShards)).Spaced(0)
            .ShownWhile(() => _stones.PendingStone is null),
        TierCell(88, () => _stones.PendingStone?.Tier ?? Tier.None, () => _stones.PendingStone?.GetImage()?.Name)
            .With(CellAmount("txtLevel", () => _stones.PendingStone is { } stone ? Lang.K.main_level(stone.Level) : "").Sized(24))
            .ShownWhile(() => _stones.PendingStone is not null))
        .Badged(() => _stones.PendingStone is not null);

    private UIButton AutoButton() => Button("btnSetting", ToggleAuto,
        Icon("ui_refresh", 56).EachFrame((icon, seconds) => icon.Rotation = IsCrafting ? icon.Rotation + 180 * seconds : 0),
        new Ring(Palette.Value, 8).Filling(8, 8, 8, 18).EachFrame((ring, _) => ring.Value = CanCraft ? _autoProgress : 1).ShownWhile(() => IsAuto))
        .LockedBy(_locks.GetLockContainer(ViewLocale.MainPopupWorkShopAutoCreatePopup));

    private void Create()
    {
        if (_stones.PendingStone is { } pending)
            StoneWidgets.ShowStone(pending);
        else if (!IsAuto && _stones.Craft(showNotice: true) is { } stone)
        {
            SFXManager.Instance.PlaySound(SFXType.Merge);
            Present(stone);
        }
    }

    /// <summary>An element's first stone is presented if made by hand; any other is shown as a choice. Rare ones are announced.</summary>
    private void Present(SpiritStoneItem stone)
    {
        if (stone.Tier >= Tier.A)
            Announce(stone, SpiritStoneOdds.GetTierChart(_stones.Workshop.Level)[(int)stone.Tier]);
        if (stone.Tier >= Tier.B)
            _ = _saves.Save();
        if (!IsAuto && _stones.GetEquippedStone(stone.EquipSlotType) is null)
            UIManager.Instance.Pop<PopupCreateEquipStone>(popup => popup.SetData(stone));
        else
            StoneWidgets.ShowStone(stone);
    }

    private static void Announce(SpiritStoneItem stone, float chance) => UIManager.Instance.PopToastMessage(
        $"{Lang.K.main_workshop_result_txt_tier(stone.Tier.GetName())} {Lang.K.main_workshop_result_txt_chance($"{chance * 100:0.###}")}",
        Palette.TextOf(stone.Tier),
        picture: Group(
            Icon("rays", 200).Centered().Tinted(Palette.Of(stone.Tier)).Rotating().ShownWhile(() => stone.Tier >= Tier.S),
            TierCell(96, () => stone.Tier, () => stone.GetImage()?.Name)).Sized(96, 96));

    private void ToggleAuto()
    {
        if (IsAuto)
            IsAuto = false;
        else
            UIManager.Instance.Pop(new PopupAutoStone(_stones, _navigation, _locks));
    }

    /// <summary>Sums up the automatic run if it made more than one stone.</summary>
    private void ShowSummary()
    {
        var soldByHand = _offeredStones.FindAll(stone => !_stones.Owns(stone));
        var shards = _sold.Shards + soldByHand.Sum(static stone => SpiritStoneOdds.GetSalePrice(stone.Tier));
        var (made, kept) = (_sold.Count + _offeredStones.Count, _offeredStones.Count - soldByHand.Count);
        if (made > 1)
            UIManager.Instance.PopToastMessage(Lang.K.main_workshop_sum(made, made - kept, shards, kept));
        _sold = default;
        _offeredStones.Clear();
    }

    /// <summary>Runs while the lobby is shown.</summary>
    private IEnumerator<Wait> AutoCreate()
    {
        yield return Wait.RealSeconds(1);
        while (true)
        {
            _autoProgress = 0;
            // Even the wait for a condition that already holds takes a frame, which is long for the fastest batches.
            if (!IsCrafting)
                yield return Wait.Until(() => IsCrafting);
            var batchSeconds = WorkshopSpeed.GetBatchSeconds(_stones.Workshop.Level);
            var stepCount = MathF.Ceiling(batchSeconds / 0.05f);
            for (var step = 1; step <= stepCount && IsCrafting; step++)
            {
                yield return Wait.RealSeconds(batchSeconds / stepCount);
                _autoProgress = step / stepCount;
            }
            if (!IsCrafting)
                continue;
            var (sold, shards) = _stones.CraftBatch();
            ShardFlight.Show(shards, Find("createButton"));
            _sold = (_sold.Count + sold, _sold.Shards + shards);
            if (_stones.PendingStone is not { } offered)
                continue;
            _offeredStones.Add(offered);
            // The stone waits on the bench while a popup is open.
            yield return Wait.Until(static () => !UIManager.Instance.IsPanelCovered);
            if (_stones.PendingStone is { } stone)
                Present(stone);
        }
    }
}
