namespace Quorvane.Shop;

/// <summary>Shorthands for catalogue entries.</summary>
internal static class Goods
{
    public static CurrencyItem Some(CurrencyType type, int amount) => new(type, amount);

    public static ArtifactBoxItem Boxes(ArtifactBoxTier tier, int amount) => new(tier, amount);
}
