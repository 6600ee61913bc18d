using static Quorvane.Quests.QuestWidgets;

namespace Quorvane.Shop;

/// <summary>The packages for first-time buyers, with the rewards of each day.</summary>
public sealed class PopupFirstPurchasePackage(FirstPurchasePackageManager packages, ShopManager shops) : Popup
{
    private static readonly int[] Days = [.. Enumerable.Range(1, FirstPurchasePackageManager.DayCount)];

    private readonly IReadOnlyList<ShopDataContainer> _products = packages.Shelf;
    private readonly TabButtonGroup _tabs = new();

    private int Package => _tabs.Selected.Value;

    private ShopDataContainer Product => _products[Package];

    protected override Node Build()
    {
        foreach (var (package, product) in _products.Index())
            _tabs.Tab("tab" + package, product.Model.GetName, () => packages.HasReward(package),
                new LockContainer(ViewLocale.None, [new FinishedCondition(() => packages.IsAllRewardClaimed(package))], []));
        return Frame(static () => ViewLocale.MainShopFirstPurchase.GetName(),
            _tabs.Sized(InnerWidth, 136),
            Paragraph("txtDescription", () => Lang.GetStringFromKey("shop_desc_" + Product.Pid)).Mid().Wide(InnerWidth),
            Column().Spaced(16).Each(static () => Days, Day).Sharing(),
            // The popup opens unasked: Return must not buy.
            Button("btnBuy", () => shops.BuyItemToInApp(Product),
                    Priced(static () => Lang.K.main_purchase, ShopWidgets.ProductPrice("txtPrice", () => Product.Model, 32)))
                .Guarded().Sized(460, 132).ShownWhile(() => !packages.IsPurchased(Package)),
            CloseButton(Close).PrimaryWhile(() => !packages.HasReward(Package)));
    }

    protected override void OnOpening()
    {
        packages.MarkSeen();
        _tabs.Select(packages.GetNextPackage());
    }

    private Flow Day(Func<int> day)
    {
        bool CanClaim() => packages.CanClaim(Package, day());
        return Row(
            Column(
                Label("txtDay", day, static day => Lang.K.main_daycount(day)).Styled(TextStyles.Button),
                Icon("ui_lock", 48).ShownWhile(() => packages.GetUnlockedDay(Package) < day())).Wide(150),
            ItemRow(() => packages.GetRewards(Package, day()), 116).Spaced(18).Sharing(),
            Group(
                Button("btnGet", () => Claim(day()), static () => Lang.K.main_receive).As(KeyRole.Gift).Guarded().Filling().Badged(CanClaim)
                    .ShownWhile(() => !packages.IsDayClaimed(Package, day()))
                    .Bound(CanClaim, static (button, canClaim) => button.Kind = canClaim ? ButtonKind.Primary : ButtonKind.NotYet),
                Icon("ui_check", 72).Centered().Named("objGet").ShownWhile(() => packages.IsDayClaimed(Package, day()))).Sized(180, 96))
            .Spaced(16).Padded(20, 20).OnCard().Wide(InnerWidth);
    }

    private void Claim(int day)
    {
        if (!packages.IsPurchased(Package))
            UIManager.Instance.PopToastMessage(Lang.K.main_not_purchased_notice);
        else if (day > packages.GetUnlockedDay(Package))
            UIManager.Instance.PopToastMessage(Lang.K.main_popup_7dayquest_lock_notice(day - packages.GetUnlockedDay(Package)));
        else
        {
            ShowRewards(packages.ObtainReward(Package, day));
            var nextPackage = packages.HasReward(Package) ? Package : packages.GetNextPackage();
            if (packages.HasReward(nextPackage))
                _tabs.Select(nextPackage);
            else
                CloseQuietly();
        }
    }
}
