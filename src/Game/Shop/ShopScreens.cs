namespace Quorvane.Shop;

internal sealed class ShopScreens : IScreenList
{
    public void AddTo(ScreenMap screens)
    {
        screens.Add(PanelType.Panel_Shop, static () => new Panel_Shop());
        screens.Add(PopupType.Popup_SummonResult_Equipment, static () => new PopupSummonResult_FixedGrid());
        screens.Add(PopupType.Popup_SummonChanceInfo, static () => new Popup_SummonChanceInfo());
    }
}
