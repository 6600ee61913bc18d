namespace Quorvane.Shop;

/// <summary>The products of a shop under its name, with the time until there are new ones.</summary>
public sealed class ShopShelf : Flow
{
    private const float Cell = 150;

    private readonly ShopManager _shops = Main.Instance.Get<ShopManager>()!;
    private IReadOnlyList<ShopDataContainer> _products = [];

    public ShopShelf(BaseShopHandler shop, Func<string> title, int columns) : base(isRow: false) => this.Spaced(20).Across(Side.Stretch)
        .WhenShown(shelf => shelf._products = shop.Shelf)
        .With(
            Row(
                Label("txtTitle", title).Styled(TextStyles.Name).Left().Sharing(),
                Label("txtTimer", TimeUtils.GetStringUntilNextDay).Sized(28).Coloured(Palette.Muted)).Padded(12, 0),
            Tiles(columns).Spaced(20, 20).Each(() => _products, columns == 1 ? WideSlot : Slot));

    private static ShopModel ModelOf(ShopDataContainer product) => (ShopModel)product.Model;

    private static Label NameLabel(Func<ShopDataContainer> product) => Label("txtItemName", product, static now => now.Model.GetName());

    private static UIButton Reward(Func<ShopDataContainer> product) => ItemCell(() => ModelOf(product()).Rewards[0], Cell);

    private static Label Remain(Func<ShopDataContainer> product) =>
        Label("txtRemainCount", () => (product().Model.BuyMax, product().Remain),
            static now => now.BuyMax > 0 ? $"{Lang.K.main_buy_remain}: {now.Remain}/{now.BuyMax}" : "").Styled(TextStyles.Small).Coloured(Palette.Muted);

    private Flow Slot(Func<ShopDataContainer> product) => Column(
        NameLabel(product).Sized(27).High(66),
        Group(Reward(product).Centred()).High(Cell + 20),
        Remain(product).High(30),
        Offer(product))
        .Spaced(12).Across(Side.Stretch).Padded(20, 16, 20, 20).OnCard().Named("slot" + product().Pid)
        .With(BenefitTag(() => product().CanBuy ? ModelOf(product()).DiscountRate : 0, isDiscount: true).Pinned(0, 0, -6, 84));

    private Flow WideSlot(Func<ShopDataContainer> product) => Row(
        Reward(product),
        Column(NameLabel(product).Styled(TextStyles.Name).Left(), Remain(product).Sized(28).Left()).Spaced(10).Across(Side.Stretch).Sharing(),
        Offer(product).Wide(360)).Spaced(32).Padded(36, 30).OnCard().Named("slot" + product().Pid);

    /// <summary>What the product costs now, or that there is nothing left of it.</summary>
    private Node Offer(Func<ShopDataContainer> product)
    {
        void Buy() => _shops.BuyItemToInGame(product());
        return Group(
            Button("btnBuy", Buy, Price("txtPrice", () => ModelOf(product()).CurrencyType, () => product().Model.Price, 34))
                .Guarded().Filling().ShownWhile(() => product() is { CanBuy: true, IsGift: false }),
            Button("btnFree", Buy, static () => Lang.K.main_free).Primary()
                .Guarded().Filling().Badged(static () => true).ShownWhile(() => product() is { CanBuy: true, IsGift: true }),
            Button("btnAd", Buy, static () => Lang.K.main_free).WithIcon("ui_ad")
                .Guarded().Filling().Badged(static () => true).ShownWhile(() => product() is { CanBuy: false, HasAdRemain: true }),
            Label("txtSoldOut", static () => Lang.K.main_soldout).Styled(TextStyles.Button).Coloured(Palette.Muted).Filling()
                .ShownWhile(() => product() is { CanBuy: false, HasAdRemain: false })).High(108);
    }
}
