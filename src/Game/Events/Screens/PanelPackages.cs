namespace Quorvane.Events;

/// <summary>An event's offers that aren't sold out.</summary>
internal sealed class PanelPackages : Flow
{
    private IReadOnlyList<ShopDataContainer> _offers = [];

    public PanelPackages(Func<EventPackageShop> shop) : base(isRow: false) => this.Spaced(16).Across(Align.Stretch).With(
        Row(RemainTime(shop).Colored(Palette.Muted).Left().Sharing(), ShopWidgets.CreditPill()).Padded(12, 0),
        Group(
            Scroll("grid", Column().Spaced(16).Across(Align.Stretch).Each(() => _offers, static offer => ShopWidgets.PackageCard(offer, isNarrow: true)))
                .Filling(),
            Label("emptyGroup", static () => Lang.K.main_soldout).Colored(Palette.Muted).Centered().ShownWhile(() => _offers.Count == 0)).Sharing())
        // Offers disappear when bought, some return daily, and some change when the event ends.
        .Bound(() => (shop().Containers.Values.Count(static offer => offer.CanBuy), shop().Containers),
            (_, _) => _offers = [.. shop().Containers.Values.Where(static offer => offer.CanBuy)]);

    /// <summary>A permanent shop counts down to the next day.</summary>
    private static Label RemainTime(Func<EventPackageShop> shop) => Label("txtRemainTime", () =>
        shop().Period.GetRemainSeconds() is var seconds and < long.MaxValue ? EventPeriod.GetRemainText(seconds) : TimeUtils.GetStringUntilNextDay());
}
