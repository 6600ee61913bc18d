namespace Quorvane.Events;

/// <summary>Sells for rush event coins.</summary>
public sealed class PopupRushShop(RushEventShop shop) : Popup
{
    protected override Node Build() => Frame(static () => Lang.K.main_popup_rusheventlist_shop,
        CurrencyViewer("coins", CurrencyType.RushEventCoin),
        Scroll("grid", new ShopShelf(shop, null, 2, ShopWidgets.ProductCard)).Sized(InnerWidth, 1240),
        CloseButton(Close));
}
