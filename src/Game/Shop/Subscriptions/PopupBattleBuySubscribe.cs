namespace Quorvane.Shop;

/// <summary>Offers ad removal where an ad would have to be watched, and closes once it is bought.</summary>
public sealed class PopupBattleBuySubscribe(SubscribeManager subscriptions, ShopManager shop) : Popup
{
    private Action _onBought = static () => { };

    public void SetData(Action onBought) => _onBought = onBought;

    protected override Node Build() => Frame(static () => Lang.K.main_popup_subscription_title,
        ShopWidgets.CreditPill(),
        new SubscriptionPackage(subscriptions, shop, (ShopSubscribeDataContainer)subscriptions.GetShopData(SubscribeManager.PidRemoveAd)!).Wide(InnerWidth),
        CloseButton(Close));

    protected override void OnStep(float seconds)
    {
        if (!IsOpen || !AdManager.Instance.HasRemoveAd())
            return;
        Close();
        _onBought();
    }
}
