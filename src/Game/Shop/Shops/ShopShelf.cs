namespace Quorvane.Shop;

/// <summary>A titled group of a shop's products, with the time until the next reset.</summary>
public sealed class ShopShelf : Flow
{
    private readonly BaseShopHandler _shop;
    private readonly ResetCycle? _cycle;
    private readonly List<ShopDataContainer> _products = [];

    /// <param name="title">Null if the shelf fills the whole window.</param>
    /// <param name="cycle">Shows only products with this reset cycle.</param>
    public ShopShelf(BaseShopHandler shop, Func<string>? title, int columns, Func<Func<ShopDataContainer>, Node> createCard, ResetCycle? cycle = null)
        : base(isRow: false)
    {
        (_shop, _cycle) = (shop, cycle);
        Func<string> timer = cycle switch
        {
            ResetCycle.Daily => TimeUtils.GetStringUntilNextDay,
            ResetCycle.Weekly => TimeUtils.GetStringUntilNextWeek,
            ResetCycle.Monthly => TimeUtils.GetStringUntilNextMonth,
            _ => static () => "",
        };
        Fill();
        this.WhenShown(_ => Fill()).Spaced(20).Across(Align.Stretch).With(
            title is null ? null : Row(
                Label("txtTitle", title).Styled(TextStyles.Name).Left().Sharing(),
                Label("txtTimer", timer).Sized(28).Colored(Palette.Muted),
                ShopWidgets.CreditPill().ShownWhile(() => _products.Exists(static product => product.Model.IsForMoney))).Spaced(20).Padded(12, 0),
            Tiles(columns).Spaced(20, 20).Each(() => _products, createCard));
    }

    /// <summary>Whether anything is left to buy.</summary>
    public bool HasOffers => _products.Exists(static product => product.CanBuy);

    /// <summary>Updates the products. A shelf does so by itself whenever it is shown.</summary>
    public void Fill()
    {
        _products.Clear();
        _products.AddRange(_shop.Shelf.Where(product => _cycle is null || product.Model.ResetCycle == _cycle));
    }
}
