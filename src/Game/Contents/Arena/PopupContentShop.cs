namespace Quorvane.Contents;

/// <summary>Sells equipment for the coins of the arena; each month there is more.</summary>
public sealed class PopupContentShop(PvpShop shop) : Popup
{
    protected override Node Build() => Frame(static () => Lang.K.main_popup_pvp_shop_title,
        CurrencyViewer("coins", CurrencyType.PvpCoin),
        Scroll("grid", new ShopShelf(shop, static () => Lang.K.main_popup_pvp_shop_txt_shoplist, 2, ShopWidgets.Slot, ResetCycle.Monthly)).Sized(824, 1240)
            .WhenShown(static list => list.Progress = 0),
        CloseButton(Close));
}
