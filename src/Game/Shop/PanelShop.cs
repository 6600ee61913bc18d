namespace Quorvane.Shop;

/// <summary>All shops, one below the other. The tabs scroll to them and follow the scrolling.</summary>
public sealed class PanelShop : Panel
{
    private const float Margin = 24;
    private const float ScrollTime = 0.35f;

    /// <summary>A shop's tab lights up once its top is in this upper part of the view.</summary>
    private const float Threshold = 0.35f;

    private readonly TabButtonGroup _tabs = new();
    private readonly IContentLockManager _locks = Get<IContentLockManager>();
    private readonly List<(ViewLocale Locale, Node Shop, LockContainer Lock)> _sections = [];
    private readonly List<ShopShelf> _offerShelves = [];
    private Scroll _scroll = null!;
    private Tween? _scrollTween;

    public override IReadOnlyList<CurrencyType> Currencies => [CurrencyType.Gem];

    protected override BGMType? Music => BGMType.Tuskel_Shop;

    public override ViewLocale Locale => _sections[_tabs.Selected.Value].Locale;

    /// <summary>Scrolls to the top if that shop is sold out.</summary>
    public override void GoTo(ViewLocale locale) =>
        _tabs.Select(Math.Max(0, _sections.FindIndex(section => section.Locale == locale && !section.Lock.IsLocked())));

    protected override Node Build()
    {
        var (equipment, common, gems) = (Get<EquipmentShopManager>(), Get<CommonShopManager>(), Get<GemShopManager>());
        var (specials, packages) = (Get<SpecialPackageManager>(), Get<PackageShopManager>());
        AddSection(ViewLocale.Shop, static () => Lang.K.main_panel_shop_tab_txt_EquipSummon, equipment, new EquipmentShop(equipment));
        AddSection(ViewLocale.ShopCommon, static () => Lang.K.main_panel_shop_tab_txt_Common, common,
            new ShopShelf(common, static () => Lang.K.shop_common_daily, 3, ShopWidgets.ProductCard, ResetCycle.Daily));
        AddOffers(ViewLocale.ShopSpecialPackage, static () => Lang.K.main_panel_shop_tab_txt_SpecialPackage, specials,
            OfferShelf(Get<ChapterPackageManager>(), static () => Lang.K.main_equipment_shop_chapter_package_title),
            OfferShelf(specials, static () => Lang.K.shop_name_SpecialPackage));
        AddOffers(ViewLocale.ShopPackage, static () => Lang.K.main_panel_shop_tab_txt_Package, packages,
            OfferShelf(packages, static () => Lang.K.shop_common_daily, ResetCycle.Daily),
            OfferShelf(packages, static () => Lang.K.shop_common_weekly, ResetCycle.Weekly),
            OfferShelf(packages, static () => Lang.K.shop_common_monthly, ResetCycle.Monthly));
        AddSection(ViewLocale.ShopGem, static () => Lang.K.main_panel_shop_tab_txt_Gem, gems,
            new ShopShelf(gems, static () => Lang.K.shop_name_Gem, 1, ShopWidgets.GemCard));
        _scroll = Scroll("scroll", Column([.. _sections.Select(section => section.Shop)]).Spaced(28).Across(Align.Stretch).Padded(Margin, Margin));
        _scroll.Scrolled += SelectVisibleTab;
        // Sold-out offers go, and the next shop moves up.
        _scroll.Bind(() => _scroll.Content.Height, _ => SelectVisibleTab());
        _scroll.DragStarted += () => _scrollTween?.Stop();
        _tabs.Selected.Skip(1).Where(tab => tab != GetSectionInView()).Subscribe(ScrollToShop);
        _tabs.Pressed += ScrollToShop;
        return Group(
            new Box(Palette.Panel).Filling().BlockingTouch(),
            Group(_tabs.At(24, 0, Camera.Canvas.X - 48, 112), _scroll.Filling(0, 112, 0, 0)).Filling(0, TopBarHeight, 0, BottomBarHeight)).Filling();
    }

    protected override void OnOpening()
    {
        // Empty shelves are hidden, so they don't refill by themselves.
        _offerShelves.ForEach(static shelf => shelf.Fill());
        _tabs.Select(0);
        _scroll.Progress = 0;
    }

    /// <summary>Bundles disappear once bought, and the shelf with the last one.</summary>
    private static ShopShelf OfferShelf(BaseShopHandler shop, Func<string> title, ResetCycle? cycle = null)
    {
        var shelf = new ShopShelf(shop, title, 1, static product => ShopWidgets.PackageCard(product).ShownWhile(() => product().CanBuy), cycle);
        return shelf.ShownWhile(() => shelf.HasOffers);
    }

    /// <summary>Hides the tab with the last shelf.</summary>
    private void AddOffers(ViewLocale locale, Func<string> name, IBadgeHandler badgeHandler, params ShopShelf[] shelves)
    {
        _offerShelves.AddRange(shelves);
        var isSoldOut = new FinishedCondition(() => _locks.GetLockContainer(locale).IsVisibleLock() || !Array.Exists(shelves, static shelf => shelf.HasOffers));
        AddSection(locale, name, badgeHandler, Column(shelves).Spaced(40).Across(Align.Stretch), new LockContainer(locale, [isSoldOut], []));
    }

    private void AddSection(ViewLocale locale, Func<string> name, IBadgeHandler badgeHandler, Node shop, LockContainer? ownLock = null)
    {
        var shopLock = ownLock ?? _locks.GetLockContainer(locale);
        _sections.Add((locale, shop.ShownWhile(() => !shopLock.IsLocked()), shopLock));
        _tabs.Tab("tab" + locale, name, () => badgeHandler.OnIsBadge.CurrentValue, shopLock);
    }

    private float TopOf(Node shop) => shop.RectOn(_scroll.Content).Top;

    private void ScrollToShop(int tab)
    {
        var startOffset = _scroll.Offset.Y;
        _scroll.StopVelocity();
        _scrollTween?.Stop();
        _scrollTween = _scroll.Animate(ScrollTime, Easing.CubicOut,
            progress => _scroll.Offset = new Vector2(0, float.Lerp(startOffset, TopOf(_sections[tab].Shop) - Margin, progress)));
    }

    private void SelectVisibleTab()
    {
        if (_scrollTween is not { HasEnded: false })
            _tabs.Select(GetSectionInView());
    }

    private int GetSectionInView()
    {
        var (tops, areOpen, previousTop) = (new float[_sections.Count], new bool[_sections.Count], 0f);
        for (var i = 0; i < _sections.Count; i++)
        {
            var top = TopOf(_sections[i].Shop);
            areOpen[i] = _sections[i].Shop.IsVisible;
            // However short the shop above is, its tab stays lit while its top is in view.
            tops[i] = Math.Max(top - _scroll.Height * Threshold, previousTop);
            if (areOpen[i])
                previousTop = top;
        }
        return ScrollSectionSelector.GetActiveSection(_scroll.Offset.Y, _scroll.MaxOffset.Y, tops, areOpen);
    }
}
