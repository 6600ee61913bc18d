namespace Quorvane.Shop;

/// <summary>Says that a currency ran short, what the store offers and where more can be earned.</summary>
public sealed class PopupLackCurrency(
    INavigationManager navigation, IContentLockManager locks, ShopManager shop, PassManager passes, CommonShopManager dailyShop, CurrencyManager currencies,
    UpgradeManager upgrades)
    : Popup, IPopupLackCurrency
{
    private Purse _purse;
    private BigInteger _needed;
    private ItemBase? _item;
    private PassModel? _pass;
    private IReadOnlyList<ViewLocale> _sources = [];
    private List<ShopDataContainer> _offers = [];
    private bool _isInDailyShop;

    private bool IsEnough => _purse.CanPay(_needed);

    public void SetData(Purse purse, BigInteger needed) => (_purse, _needed) = (purse, needed);

    protected override Node Build() => Frame(() => IsEnough ? _purse.Name : Lang.K.main_not_enough_currency,
        Row(
            ItemCell(() => _item, 150),
            Column(
                Label("txtTitleItemName", () => _purse, static purse => purse.Name).Styled(TextStyles.Name).Left(),
                Label("txtOwnedQuantity", () => _purse.Amount, static owned => Lang.K.main_popup_lack_currency_owned_quantity(owned.GetFullString()))
                    .Colored(() => IsEnough ? Palette.Good : Palette.Muted).Left(),
                Paragraph("txtComing", () => _purse.RefillText ?? "").Sized(28).ShownWhile(() => _purse.RefillText is not null))
                .Across(Align.Stretch).Sharing()).Spaced(32).Wide(800),
        Column().Each(() => _offers, static offer => ShopWidgets.PackageCard(offer, isNarrow: true)).Across(Align.Stretch).Wide(InnerWidth)
            .Bound(() => _offers.TrueForAll(static offer => offer.CanBuy), (_, canBuyAll) => _offers = canBuyAll ? _offers : [.. FindOffers().Take(1)]),
        Label(() => Lang.K.main_popup_lack_currency_txt_obtain).Colored(Palette.Muted).ShownWhile(() => _sources.Count > 0 || _pass is not null),
        PassButton(),
        Column().Spaced(14).Each(() => _sources, SourceButton),
        CloseButton(Close).Primary());

    protected override void OnOpening()
    {
        _item = _purse.ToItem(0);
        _pass = navigation.CanOffer(ViewLocale.MainPopupPass) && !locks.IsLocked(ViewLocale.MainPopupPass) ? passes.FindClaimable(_purse.Type) : null;
        _offers = [.. FindOffers().Take(1)];
        var currentLocale = UIManager.Instance.GetUIPanel(UIManager.Instance.GetTopPanel())?.Locale;
        _sources = [.. _purse.Sources.Where(locale => locale != currentLocale && navigation.CanOffer(locale) && !IsExhausted(locale))];
        _isInDailyShop = IsInDailyShop();
    }

    /// <summary>Upgrades yield nothing more once all stats are at the last tier.</summary>
    private bool IsExhausted(ViewLocale locale) => locale is ViewLocale.Upgrade && upgrades.IsMaxTier();

    private UIButton SourceButton(Func<ViewLocale> locale) => GotoButton(locale).With(
        Label("txtSoldOut", static () => Lang.K.main_soldout).Styled(TextStyles.Small).Colored(Palette.Muted).Pinned(1, 0.5f, 92)
            .ShownWhile(() => locale() is ViewLocale.ShopCommon && !_isInDailyShop || locale() is ViewLocale.ShopPackage && _offers.Count == 0));

    /// <summary>Pass rewards are already the player's, so the pass opens here instead of leading away.</summary>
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

    /// <summary>Whether the daily shop still sells it, or boxes that hold it.</summary>
    private bool IsInDailyShop() => dailyShop.Shelf.Where(static product => product.CanBuy || product.HasAdRemain)
        .SelectMany(static product => ((ShopModel)product.Model).Rewards).OfType<CurrencyItem>()
        .Any(reward => reward.SubType == _purse.Type || currencies.GetUsableReward(reward.SubType) is [CurrencyItem content] && content.SubType == _purse.Type);

    /// <summary>What the shop sells of it now.</summary>
    private IEnumerable<ShopDataContainer> FindOffers() => locks.IsLocked(ViewLocale.ShopPackage)
        ? []
        : _purse.Offers.Select(pid => shop.FindShopData(pid.ToString())).OfType<ShopDataContainer>()
            .Where(static offer => offer.CanBuy);
}
