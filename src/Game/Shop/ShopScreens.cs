namespace Quorvane.Shop;

internal sealed class ShopScreens : ScreenList
{
    public override void AddTo(ScreenMap screens)
    {
        screens.Add(PopupType.Popup_LackCurrency, static () => new PopupLackCurrency(
            Get<INavigationManager>(), Get<IContentLockManager>(), Get<ShopManager>(), Get<PassManager>(), Get<CommonShopManager>(), Get<CurrencyManager>(),
            Get<UpgradeManager>()));
        screens.Add(PanelType.Panel_Shop, static () => new PanelShop());
        screens.Add(PopupType.Popup_SummonResult_Equipment, static () => new PopupSummonResultFixedGrid());
        screens.Add(PopupType.Popup_SummonChanceInfo, static () => new PopupSummonChanceInfo(Get<EquipmentManager>()));
        screens.Add(PopupType.Popup_Pass, static () => new PopupPass(Get<PassManager>()));
        screens.Add(PopupType.Popup_PassBuyInfo, static () => new PopupPassBuyInfo(Get<PassManager>(), Get<ShopManager>()));
        screens.Add(PopupType.Popup_Subscription, static () => new PanelSubscription(Get<SubscribeManager>(), Get<GemShopManager>(), Get<ShopManager>()));
        screens.Add(PopupType.Popup_BattleBuySubscribe, static () => new PopupBattleBuySubscribe(Get<SubscribeManager>(), Get<ShopManager>()));
        screens.Add(PopupType.Popup_FirstPurchasePackage, static () => new PopupFirstPurchasePackage(Get<FirstPurchasePackageManager>(), Get<ShopManager>()));
        screens.Add(PopupType.Popup_TimelimitPackage, static () => new PopupTimelimitPackage(Get<TimeLimitedPackageManager>(), Get<ShopManager>()));
    }
}
