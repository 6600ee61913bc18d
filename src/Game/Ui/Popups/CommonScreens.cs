namespace Quorvane.Ui;

internal sealed class CommonScreens : IScreenList
{
    public void AddTo(ScreenMap screens)
    {
        screens.Add(PopupType.Popup_Notice, static () => new PopupNotice());
        screens.Add(PopupType.Popup_GetReward, static () => new Popup_GetReward());
        screens.Add(PopupType.Popup_Buy, static () => new Popup_Buy());
        screens.Add(PopupType.Popup_LackCurrency, static () => new PopupLackCurrency());
        screens.Add(PopupType.Popup_ItemDetailInfo, static () => new PopupItemDetailInfo());
        screens.Add(PopupType.Popup_Tooltip, static () => new Popup_Tooltip());
    }
}
