namespace Quorvane.Ui;

/// <summary>Every currency the player holds. Usable ones have a badge, and can be used from here.</summary>
public sealed class PopupInventory(CurrencyManager currencies) : Popup
{
    private readonly List<ItemBase> _items = [];

    protected override Node Build() => Frame(() => Lang.K.main_popup_inventory_title,
        Column(ItemGrid("grid", () => _items, Choose, item => currencies.CanUse(((CurrencyItem)item).SubType)).High(1180))
            .Across(Align.Stretch).OnWell().Wide(848).Bound(() => currencies.Revision, (_, _) => Refresh()),
        CloseButton(Close));

    private void Refresh()
    {
        currencies.MarkInventorySeen();
        _items.Clear();
        foreach (var type in Enum.GetValues<CurrencyType>())
        {
            if (type is not (CurrencyType.None or CurrencyType.InAppPoint) && currencies.GetAmount(type) is var amount && amount > 0)
                _items.Add(new CurrencyItem(type, amount));
        }
    }

    private void Choose(ItemBase item)
    {
        var type = ((CurrencyItem)item).SubType;
        if (!CurrencyManager.IsUsable(type))
            UIManager.Instance.ShowItemDetailInfo(item);
        else if (type.IsSelectionTicket())
            UIManager.Instance.Pop<PopupSelectItem>(popup => popup.SetData(type));
        else
            UIManager.Instance.Pop<PopupUseItem>(popup => popup.SetData((CurrencyItem)item));
    }
}
