namespace Quorvane.Shop;

/// <summary>Shorthands for catalogue entries.</summary>
internal static class Goods
{
    public static ItemBase Some(CurrencyType type, int amount) => new CurrencyItem(type, amount);

    public static ItemBase Boxes(ArtifactBoxTier tier, int amount) => new ArtifactBoxItem(tier, amount);
}
