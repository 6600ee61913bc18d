namespace Quorvane.Shop;

/// <summary>Says that a currency ran short, what the store offers and where more can be earned.</summary>
public sealed class PopupLackCurrency(INavigationManager navigation, IContentLockManager locks, ShopManager shop, PassManager passes) : Popup, IPopupLackCurrency
{
    private Purse _purse;
    private ItemBase? _item;
    private PassModel? _pass;
    private IReadOnlyList<ViewLocale> _sources = [];
    private List<ShopDataContainer> _offers = [];

    public void SetData(Purse purse) => _purse = purse;

    protected override Node Build() => Frame(() => Lang.K.main_not_enough_currency,
        Row(
            ItemCell(() => _item, 150),
            Column(
                Label("txtTitleItemName", () => _purse, static purse => purse.Name).Styled(TextStyles.Name).Left(),
                Label("txtOwnedQuantity", () => _purse.Amount, static owned => Lang.K.main_popup_lack_currency_owned_quantity(owned.GetFullString()))
                    .Coloured(Palette.Muted).Left(),
                Paragraph("txtComing", () => _purse.Coming ?? "").Sized(28).ShownWhile(() => _purse.Coming is not null)).Across(Side.Stretch).Sharing()).Spaced(32).Wide(800),
        Column().Each(() => _offers, static offer => ShopWidgets.PackageCard(offer, isNarrow: true)).Across(Side.Stretch).Wide(Inner)
            .Bound(() => _offers.TrueForAll(static offer => offer.CanBuy), (_, isThere) => _offers = isThere ? _offers : [.. FindOffers().Take(1)]),
        Label(() => Lang.K.main_popup_lack_currency_txt_obtain).Coloured(Palette.Muted).ShownWhile(() => _sources.Count > 0 || _pass is not null),
        PassButton(),
        Column().Spaced(14).Each(() => _sources, GotoButton),
        CloseButton(Close).PrimaryWhile(() => _offers.Count + _sources.Count == 0 && _pass is null));

    protected override void Opening()
    {
        _item = _purse.ToItem(0);
        _pass = navigation.CanOffer(ViewLocale.MainPopupPass) ? passes.FindClaimable(_purse.Type) : null;
        _offers = [.. FindOffers().Take(1)];
        var here = UIManager.Instance.GetUIPanel(UIManager.Instance.GetTopPanel())?.Place;
        _sources = [.. _purse.Sources.Where(place => place != here && navigation.CanOffer(place))];
    }

    /// <summary>What waits in a pass is the player's already, so he takes it and is back where he was.</summary>
    private UIButton PassButton()
    {
        var button = GotoButton(static () => ViewLocale.MainPopupPass).Badged(static () => true).ShownWhile(() => _pass is not null);
        button.Clicked = () =>
        {
            CloseQuietly();
            UIManager.Instance.Pop<PopupPass>(popup => popup.SetPass(_pass!.PassType));
        };
        return button;
    }

    /// <summary>What the shop sells of it now.</summary>
    private IEnumerable<ShopDataContainer> FindOffers() => locks.IsLocked(ViewLocale.ShopPackage)
        ? []
        : _purse.Offers.Select(pid => shop.FindShopData(pid.ToString())).OfType<ShopDataContainer>()
            .Where(static offer => offer.CanBuy);
}
