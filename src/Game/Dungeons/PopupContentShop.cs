namespace Quorvane.Dungeons;

/// <summary>Sells for a content's own coins; restocked monthly.</summary>
public sealed class PopupContentShop(PvpShop arena, RuneDungeonShop runes) : Popup
{
    private ViewLocale _content = ViewLocale.DungeonPVP;

    /// <summary>The content whose shop opens: the arena or the rune dungeon.</summary>
    public override void GoTo(ViewLocale locale) => _content = locale;

    protected override Node Build() => Frame(
        () => _content == ViewLocale.DungeonRune ? Lang.K.main_runedungeon_btn_rune_shop : Lang.K.main_popup_pvp_shop_title,
        Shop(ViewLocale.DungeonPVP, CurrencyType.PvpCoin, arena),
        Shop(ViewLocale.DungeonRune, CurrencyType.RuneShopCoin, runes),
        CloseButton(Close));

    private Flow Shop(ViewLocale content, CurrencyType coin, BaseShopHandler shop) => Column(
        CurrencyViewer("coins", coin),
        Scroll("grid", new ShopShelf(shop, static () => Lang.K.shop_common_monthly, 2, ShopWidgets.ProductCard, ResetCycle.Monthly)).Sized(InnerWidth, 1240))
        .Spaced(24).ShownWhile(() => _content == content);
}
