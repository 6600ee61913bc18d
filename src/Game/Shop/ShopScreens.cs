namespace Quorvane.Shop;

internal sealed class ShopScreens : IScreenList
{
    public void AddTo(ScreenMap screens)
    {
        screens.Add(PanelType.Panel_Shop, static () => new Panel_Shop());
        screens.Add(PopupType.Popup_SummonResult_Equipment, static () => new PopupSummonResult_FixedGrid());
        screens.Add(PopupType.Popup_SummonChanceInfo, static () => new Popup_SummonChanceInfo());
        screens.Add(PopupType.Popup_Pass, static () => new PopupPass(Get<PassManager>()));
        screens.Add(PopupType.Popup_PassBuyInfo, static () => new PopupPassBuyInfo(Get<PassManager>(), Get<ShopManager>()));
        screens.Add(PopupType.Popup_Subscription, static () => new Panel_Subscription(Get<SubscribeManager>(), Get<GemShopManager>()));
        screens.Add(PopupType.Popup_FirstPurchasePackage, static () => new Popup_FirstPurchasePackage(Get<FirstPurchasePackageManager>(), Get<ShopManager>()));
        screens.Add(PopupType.Popup_TimelimitPackage, static () => new Popup_TimelimitPackage(Get<TimeLimitedPackageManager>(), Get<ShopManager>()));
    }

    private static T Get<T>() where T : class => Main.Instance.Get<T>()!;
}
