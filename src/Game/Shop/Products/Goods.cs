namespace Quorvane.Shop;

/// <summary>What catalogues are written with.</summary>
internal static class Goods
{
    public static ItemBase Some(CurrencyType type, int amount) => new CurrencyItem(type, amount);

    public static ItemBase Boxes(ArtifactBoxTier tier, int amount) => new ArtifactBoxItem(tier, amount);
}
