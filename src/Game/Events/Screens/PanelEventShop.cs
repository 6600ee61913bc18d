using static Quorvane.Events.EventWidgets;

namespace Quorvane.Events;

/// <summary>What the festival's own currency buys.</summary>
internal sealed class PanelEventShop : Flow
{
    /// <summary>The last two days, in seconds.</summary>
    private const long UrgentSeconds = 2 * 24 * 60 * 60;

    public PanelEventShop(EventCurrencyShop shop) : base(isRow: false)
    {
        IReadOnlyList<ShopDataContainer> products = [];
        this.Spaced(16).Across(Align.Stretch).With(
            RemainTime(() => shop.Period).Colored(Palette.Muted),
            Label("txtEnd", static () => Lang.K.main_event_shop_end).Sized(26).Colored(Palette.Muted)
                .RedWhile(() => shop.Period.GetRemainSeconds() < UrgentSeconds),
            Scroll("grid", Tiles(2).Spaced(20, 20).Each(() => products, ShopWidgets.ProductCard)).Sharing())
            .Bound(() => shop.Containers, (_, _) => products = shop.Shelf);
    }
}
