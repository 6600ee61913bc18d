using static Quorvane.Events.EventWidgets;

namespace Quorvane.Events;

/// <summary>What an event offers, as long as there is something left of it.</summary>
internal sealed class PanelPackages : Flow
{
    private IReadOnlyList<ShopDataContainer> _offers = [];

    public PanelPackages(Func<EventPackageShop> shop) : base(isRow: false) => this.Spaced(16).Across(Side.Stretch).With(
        Row(RemainTime(() => shop().Window).Coloured(Palette.Muted).Left().Sharing(), ShopWidgets.CreditPill()).Padded(12, 0),
        Group(
            Scroll("grid", Column().Spaced(16).Across(Side.Stretch).Each(() => _offers, static offer => ShopWidgets.PackageCard(offer)))
                .Filling().WhenShown(static list => list.Progress = 0),
            Label("emptyGroup", static () => Lang.K.main_soldout).Coloured(Palette.Muted).Centred().ShownWhile(() => _offers.Count == 0)).Sharing())
        // Offers go when they are bought, and some come back with the day.
        .Bound(() => shop().Containers.Values.Count(static offer => offer.CanBuy),
            (_, _) => _offers = [.. shop().Containers.Values.Where(static offer => offer.CanBuy)]);
}
