namespace Quorvane.Progression;

/// <summary>The stones worn in the six slots, and all that were kept.</summary>
public sealed class WorkshopInventory(SpiritStoneManager stones, SkillManager skills) : Popup
{
    private const float SlotSize = 112;

    protected override Node Build() => Frame(static () => Lang.K.main_workshop,
        Row([.. SpiritStoneManager.ValidAttributes.Select(element => StoneWidgets.StoneSlot(stones, element, SlotSize, StoneWidgets.ShowStone))])
            .Spaced(28).Padded(12, 20).Along(Align.Middle).OnCard().Wide(840),
        Row(
            Label("txtSlotCount", () => stones.Inventory.Count, static count => $"{Lang.K.main_workshop_inventory_title}  {CountText(count)}").Left().Sharing(),
            Button("btnStat", static () => UIManager.Instance.Pop<PopupStatus>(static popup => popup.SetStatus(PopupStatus.ContentStatType.EquipStone)),
                Icon("atlas_main_status", 50)).Neutral().Sized(92, 84),
            Button("btnInfo", () => UIManager.Instance.Pop(new PopupWorkshopInfo(stones.Workshop.Level, skills)), Icon("ui_info", 44)).Neutral().Sized(92, 84))
            .Spaced(12).Wide(InnerWidth),
        Column(StoneGrid().High(620)).Across(Align.Stretch).Padded(14, 8).OnWell().Wide(840),
        CloseButton(Close));

    private static string CountText(int count) => Lang.K.main_workshop_inventory_count(
        (count > SpiritStoneManager.MaxStoreCount ? Palette.Bad : Palette.Cream).Hex(), count, SpiritStoneManager.MaxStoreCount);

    private Scroll StoneGrid()
    {
        IReadOnlyList<SpiritStoneItem> sorted = [];
        var cells = ListedCells(() => sorted, stone => StoneWidgets.StoneCell(stone, ListCellSize, ShowKept)
            .With(Icon("ui_check", 44).Pinned(0, 0, 6, 6).ShownWhile(() => stone().IsEquipped)))
            .Bound(() => stones.Revision, (_, _) => sorted = Sorted());
        return Scroll("inventoryListGrid", Column(cells).Across(Align.Stretch).Padded(12, 20));
    }

    /// <summary>Worn stones come first, then the best.</summary>
    private List<SpiritStoneItem> Sorted() =>
        [.. stones.Inventory.OrderByDescending(static stone => stone.IsEquipped)
            .ThenByDescending(static stone => stone.Tier).ThenByDescending(static stone => stone.Level)];

    private void ShowKept(SpiritStoneItem stone)
    {
        if (stone.IsEquipped)
            StoneWidgets.ShowStone(stone);
        else
            UIManager.Instance.Pop<PopupStoneInfo>(popup => popup.SetEquipStones(Sorted().Where(static kept => !kept.IsEquipped), stone));
    }
}
