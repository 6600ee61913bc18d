namespace Quorvane.Shop;

/// <summary>Everything that is for sale.</summary>
public sealed class Panel_Shop : Panel
{
    private const float TopBar = 168;
    private const float BottomBar = 220;

    public override IReadOnlyList<CurrencyType> Currencies => [CurrencyType.Gem];

    protected override Node Build() => Group(
        new Box(Palette.Panel).Filling().Solid(),
        Scroll("scroll", new EquipmentShop().Padded(24, 24)).Filling(0, TopBar, 0, BottomBar)).Filling();
}
