namespace Quorvane.Shop;

internal static class ShopWidgets
{
    private const string CreditIcon = "ui_credit";
    private const float CellSize = 150;
    private const float RewardSize = 112;

    private static ShopManager Shops => Main.Instance.Get<ShopManager>();

    /// <summary>A product's price in a currency or in store credit, red if unaffordable. The button is never primary, because Return must not buy.</summary>
    public static Flow ProductPrice(string name, Func<IShopModel> model, float size = 34) => Row(
        Icon(() => model() is ShopModel { IsForMoney: false } shopModel ? shopModel.Purse.Icon : CreditIcon, size * 1.35f)
            .ShownWhile(() => model().Price > 0),
        Label(name, model, PriceText).Styled(TextStyles.Button).Sized(size)
            .RedWhile(() => !CanPay(model()))).Spaced(8).DarkWhile(() => !CanPay(model()));

    /// <summary>The player's store credit; a press explains what it is.</summary>
    public static UIButton CreditPill() => CurrencyPill("btnCredit", CreditIcon, CreditText(), ExplainCredit).Wide(260);

    /// <summary>A product card, three to a row.</summary>
    public static Flow ProductCard(Func<ShopDataContainer> product) => Column(
        NameLabel(product).Sized(27).High(66),
        Group(Reward(product).Centered()).High(CellSize + 20),
        RemainingLabel(product).High(30),
        BuyButtons(product))
        .Spaced(12).Across(Align.Stretch).Padded(20, 16, 20, 20).OnCard().Named("slot" + product().Pid)
        .With(BenefitTag(() => product().CanBuy ? ModelOf(product).DiscountRate : 0, isDiscount: true).Pinned(0, 0, -6, 84));

    /// <summary>A gem pack with its own picture.</summary>
    public static Flow GemCard(Func<ShopDataContainer> product) => Row(
        Group(FrameArt("well"), Icon(() => product().Pid, CellSize * 0.9f).Centered(),
            CellAmount("txtAmount", () => "x" + ModelOf(product).Rewards[0].Amount.GetUnitString())).Sized(CellSize, CellSize),
        Column(
            NameLabel(product).Styled(TextStyles.Name).Left(),
            RemainingLabel(product).Sized(28).Left().ShownWhile(() => product().Model.BuyMax > 0),
            Label("txtBenefit", product,
                    static product => Lang.K.main_item_gemshop_first_buy_benefit(((ShopModel)product.Model).Rewards[0].Amount.GetFullString()))
                .Sized(28).Colored(Palette.Value).Left()
                .ShownWhile(() => GemShopManager.IsDoubled(product()))).Spaced(10).Across(Align.Stretch).Sharing(),
        BuyButtons(product).Wide(270)).Spaced(32).Padded(36, 30).OnCard().Named("slot" + product().Pid);

    /// <summary>An offer with all its contents, and the button to get it.</summary>
    /// <param name="isNarrow">For popups, where five items must fit side by side.</param>
    public static Flow PackageCard(Func<ShopDataContainer> product, bool isNarrow = false)
    {
        var (size, gap, buttonWidth) = isNarrow ? (86, 12, 250) : (RewardSize, 16, 270);
        return Column(
            Row(
                Label("txtName", () => (Product: product(), product().Remain), static state => NameOf(state.Product))
                    .Styled(TextStyles.Name).Sized(38).Left().Sharing(),
                BenefitTag(() => ModelOf(product).BenefitValue, isDiscount: false)).Spaced(16),
            Row(
                new Scroll(ItemRow(() => ModelOf(product).Rewards, size).Spaced(gap).Padded(gap * 0.6f, 20))
                { IsHorizontal = true, IsVertical = false, ShowsArrows = true }.High(size + 40).Sharing(),
                BuyButtons(product).Wide(buttonWidth)).Spaced(gap * 1.5f))
            .Spaced(4).Across(Align.Stretch).Padded(28, 24, 28, 10).OnCard().Named("package" + product().Pid);
    }

    /// <summary>The buttons to get a product, or a sold-out label.</summary>
    public static Node BuyButtons(Func<ShopDataContainer> product)
    {
        void Buy() => Shops.BuyItemToInApp(product());
        return Group(
            Button("btnBuy", Buy, ProductPrice("txtPrice", () => product().Model))
                .Guarded().Filling().ShownWhile(() => product() is { CanBuy: true, IsGift: false }),
            Button("btnFree", Buy, static () => Lang.K.main_free).Primary().As(KeyRole.Gift)
                .Guarded().Filling().Badged(static () => true).ShownWhile(() => product() is { CanBuy: true, IsGift: true }),
            Button("btnAd", Buy, static () => Lang.K.main_free).WithIcon("ui_gift")
                .Guarded().Filling().Badged(static () => true).ShownWhile(() => product() is { CanBuy: false, HasAdRemain: true }),
            Label("txtSoldOut", static () => Lang.K.main_soldout).Styled(TextStyles.Button).Colored(Palette.Muted).Filling()
                .ShownWhile(() => product() is { CanBuy: false, HasAdRemain: false })).High(108);
    }

    private static ShopModel ModelOf(Func<ShopDataContainer> product) => (ShopModel)product().Model;

    private static Label NameLabel(Func<ShopDataContainer> product) => Label("txtItemName", product, static product => product.Model.GetName());

    private static UIButton Reward(Func<ShopDataContainer> product) => ItemCell(() => ModelOf(product).Rewards[0], CellSize);

    private static Label RemainingLabel(Func<ShopDataContainer> product) =>
        Label("txtRemainCount", () => (product().Model.BuyMax, product().Remain, product().Model.ResetCycle),
            static limit => limit.BuyMax > 0 ? Lang.K.main_labelled(LimitOf(limit.ResetCycle), $"{limit.Remain}/{limit.BuyMax}") : "")
            .Styled(TextStyles.Small).Colored(Palette.Muted);

    /// <summary>The label of a purchase limit.</summary>
    private static string LimitOf(ResetCycle cycle) => cycle switch
    {
        ResetCycle.Daily => Lang.K.main_daily_remain_count,
        ResetCycle.Weekly => Lang.K.main_weekly_remain_count,
        ResetCycle.Monthly => Lang.K.main_monthly_remain_count,
        _ => Lang.K.main_buy_remain,
    };

    private static string NameOf(ShopDataContainer product) =>
        product.Model.BuyMax > 1 ? $"{product.Model.GetName()} ({product.Remain}/{product.Model.BuyMax})" : product.Model.GetName();

    private static string PriceText(IShopModel model) => model switch
    {
        { Price: 0 } => Lang.K.main_free,
        { IsForMoney: true } => model.Price.GetFullString(),
        _ => ((BigInteger)model.Price).GetMoneyString(),
    };

    private static bool CanPay(IShopModel model) => model is ShopModel { IsForMoney: false } shopModel
        ? shopModel.Price == 0 || shopModel.Purse.CanPay(shopModel.Price)
        : Shops.Credit >= model.Price;

    /// <summary>Rebuilt only when the credit changes.</summary>
    private static Func<string> CreditText()
    {
        var (shownCredit, text) = (-1L, "");
        return () =>
        {
            if (shownCredit != Shops.Credit)
                (shownCredit, text) = (Shops.Credit, Shops.Credit.GetFullString());
            return text;
        };
    }

    private static void ExplainCredit() => UIManager.Instance.Pop<PopupNotice>(static notice =>
        notice.SetData(Lang.K.main_store_credit, Lang.K.main_store_credit_desc(ShopManager.MonthlyCredit.GetFullString()), canDismiss: true));
}
