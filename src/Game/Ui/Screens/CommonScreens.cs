namespace Quorvane.Ui;

/// <summary>The popups that many areas share.</summary>
internal sealed class CommonScreens : ScreenList
{
    public override void AddTo(ScreenMap screens)
    {
        screens.Add(PopupType.Popup_Notice, static () => new PopupNotice());
        screens.Add(PopupType.Popup_Info, static () => new PopupInfo());
        screens.Add(PopupType.Popup_Tooltip, static () => new PopupTooltip());
        screens.Add(PopupType.Popup_Dialogue, static () => new PopupDialogue());
        screens.Add(PopupType.Popup_GetReward, static () => new PopupGetReward());
        screens.Add(PopupType.Popup_GetChanceInfo, static () => new PopupGetChanceInfo());
        screens.Add(PopupType.Popup_Buy, static () => new PopupBuy(Get<ItemManager>()));
        screens.Add(PopupType.Popup_ItemDetailInfo, static () => new PopupItemDetailInfo(Get<ItemManager>()));
        screens.Add(PopupType.Popup_Inventory, static () => new PopupInventory(Get<CurrencyManager>()));
        screens.Add(PopupType.Popup_UseItem, static () => new PopupUseItem(Get<ItemManager>(), Get<CurrencyManager>()));
        screens.Add(PopupType.Popup_SelectItem, static () => new PopupSelectItem(Get<ItemManager>()));
    }
}
