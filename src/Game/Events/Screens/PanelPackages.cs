using static Quorvane.Events.EventWidgets;

namespace Quorvane.Events;

/// <summary>What an event offers, as long as there is something left of it.</summary>
internal sealed class PanelPackages : Flow
{
    private List<ShopDataContainer> _offers = [];

    public PanelPackages(Func<EventPackageShop> shop) : base(isRow: false) => this.Spaced(16).Across(Side.Stretch).With(
        Row(RemainTime(() => shop().Window).Coloured(Palette.Muted).Left().Sharing(), ShopWidgets.CreditPill()).Padded(12, 0),
        Group(
            Scroll("grid", Column().Spaced(16).Across(Side.Stretch).Each(() => _offers, static offer => ShopWidgets.PackageCard(offer)))
                .Filling().WhenShown(static list => list.Progress = 0),
            Label("emptyGroup", static () => Lang.K.main_soldout).Coloured(Palette.Muted).Centred().ShownWhile(() => _offers.Count == 0)).Sharing())
        .EachFrame((_, _) => _offers.RemoveAll(static offer => !offer.CanBuy))
        .WhenShown(_ => _offers = [.. shop().Containers.Values.Where(static offer => offer.CanBuy)]);
}
