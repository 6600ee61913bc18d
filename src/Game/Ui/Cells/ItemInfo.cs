namespace Quorvane.Ui;

/// <summary>Shows an artifact without offering to do anything with it.</summary>
public interface IPopupArtifactInfo
{
    void SetDataReadOnly(ArtifactItem artifact);
}

/// <summary>What each kind of item tells when its cell is pressed.</summary>
public static class ItemInfo
{
    public static void Show(ItemBase item, Node cell)
    {
        switch (item)
        {
            case CurrencyItem:
                UIManager.Instance.ShowItemDetailInfo(item);
                break;
            case ArtifactItem artifact:
                UIManager.Instance.Pop<IPopupArtifactInfo>(PopupType.Popup_ArtifactInfo, popup => popup.SetDataReadOnly(artifact));
                break;
            case RuneItem rune:
                UIManager.Instance.Pop<PopupRuneInfo>(popup => popup.SetData(rune, isInfoOnly: true));
                break;
            case EquipmentItem { IsPromotion: false } piece:
                UIManager.Instance.Pop<PopupEquipmentInfo>(popup => popup.SetData(piece, isInfoOnly: true));
                break;
            case EquipmentItem:
                UIManager.Instance.ShowItemDetailInfo(item);
                break;
            default:
                UIManager.Instance.Pop<PopupTooltip>(popup => popup.SetItem(item, cell));
                break;
        }
    }
}
