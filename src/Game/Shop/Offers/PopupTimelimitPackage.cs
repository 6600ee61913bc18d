namespace Quorvane.Shop;

public sealed class PopupTimelimitPackage(TimeLimitedPackageManager offers, ShopManager shops) : Popup
{
    private const float TabWidth = 190;
    private const float ScrollTime = 0.25f;

    private Scroll _tabs = null!;
    private ShopDataContainer? _selected;

    private ShopModel Package => (ShopModel)_selected!.Model;

    protected override Node Build() => Frame(static () => ViewLocale.MainPopupTimeLimitedPackage.GetName(),
        _tabs = new Scroll(Row().Spaced(14).Padded(0, 18, 0, 0).Each(() => offers.Offers, Tab)) { IsHorizontal = true, IsVertical = false, ShowsArrows = true }
            .Named("packageTabList").Sized(InnerWidth, 178),
        Column(
            Row(
                Label("txtPackageName", () => Package, static package => package.GetName()).Styled(TextStyles.Name).Left().Sharing(),
                BenefitTag(() => Package.BenefitValue, isDiscount: false)).Spaced(16),
            Label("txtTimer", () => offers.GetRemainingSeconds(Package.Pid),
                static seconds => Lang.K.main_end_remain_time(TimeUtils.ConvertTimeString(seconds: seconds))).Colored(Palette.Muted).Left(),
            ItemRow(() => Package.Rewards, 128).Spaced(20)).Spaced(20).Across(Align.Stretch).Padded(28, 26).OnCard().Wide(InnerWidth),
        Button("btnBuy", () => shops.BuyItemToInApp(_selected!),
                Priced(static () => Lang.K.main_purchase, ShopWidgets.ProductPrice("txtPackagePrice", () => Package, 32)))
            .Guarded().Sized(460, 132),
        ShopWidgets.CreditPill(),
        CloseButton(Close).Primary())
        .Bound(IsOutdated, (_, _) => FollowOffers());

    protected override void OnOpening()
    {
        offers.MarkSeen();
        _selected = offers.Offers.LastOrDefault() ?? _selected;
    }

    private bool IsOutdated() => offers.HasNewOffer || !offers.Offers.Contains(_selected);

    /// <summary>Switches to a new offer at once, and away from one that is gone.</summary>
    private void FollowOffers()
    {
        if (offers.Offers.Count == 0)
            CloseQuietly();
        else if (IsOutdated())
            OnOpening();
    }

    private UIButton Tab(Func<ShopDataContainer> offer) => Touchable("tab" + offer().Pid, () => _selected = offer(),
        TabFrame(() => _selected == offer()),
        Column(
            Icon(() => ((ShopModel)offer().Model).Rewards[0].GetImage()?.Name, 84),
            Label("txtRemaining", () => offers.GetRemainingSeconds(offer().Pid), static seconds => TimeUtils.ConvertTimeString(seconds: seconds))
                .Styled(TextStyles.Small.Outlined())).Spaced(2)).Sized(TabWidth, 150)
        .Bound(() => _selected == offer(), (tab, isSelected) =>
        {
            if (isSelected)
                tab.NowAndNextFrame(() => _tabs.ShowInMiddle(tab, ScrollTime));
        });
}
