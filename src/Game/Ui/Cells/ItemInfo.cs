namespace Quorvane.Ui;

/// <summary>Shows an item's details when its cell is pressed.</summary>
public static class ItemInfo
{
    public static void Show(ItemBase item, Node cell)
    {
        switch (item)
        {
            case ArtifactItem artifact:
                Show(PopupType.Popup_ArtifactInfo, artifact);
                break;
            case RuneItem rune:
                Show(PopupType.Popup_RuneInfo, rune);
                break;
            case EquipmentItem { IsPromotion: false } equipment:
                Show(PopupType.Popup_EquipmentInfo, equipment);
                break;
            case CurrencyItem or EquipmentItem:
                UIManager.Instance.ShowItemDetailInfo(item);
                break;
            default:
                UIManager.Instance.Pop<PopupTooltip>(popup => popup.SetItem(item, cell));
                break;
        }
    }

    private static void Show<T>(PopupType type, T item) where T : ItemBase =>
        UIManager.Instance.Pop<IItemPopup<T>>(type, popup => popup.SetDataReadOnly(item));
}
