using static Quorvane.Shop.Goods;

namespace Quorvane.Shop;

/// <summary>Sells bundles that each player can buy once.</summary>
public sealed class SpecialPackageManager(ItemManager items, StageManager stages) : BaseShopHandler(items, stages, ItemTrace.SpecialShopPurchase)
{
    public override ShopType ShopType => ShopType.SpecialPackage;

    protected override ViewLocale Locale => ViewLocale.ShopSpecialPackage;

    protected override IReadOnlyList<ShopModel> Catalogue { get; } =
    [
        Package("zv_beginner_product_1", 1100, 11, 600, Some(CurrencyType.EquipGoldenKey, 3), Some(CurrencyType.Energy, 30)),
        Package("zv_gembomb_0", 11000, 3, 6000, Some(CurrencyType.EquipLegendaryKey, 5)),
        Package("zv_gembomb_1", 22000, 3, 12000, Some(CurrencyType.EquipLegendaryKey, 10)),
        Package("zv_gembomb_2", 33000, 3, 18000, Some(CurrencyType.EquipLegendaryKey, 15)),
        Package("zv_gembomb_3", 55000, 3, 30000, Some(CurrencyType.EquipLegendaryKey, 30)),
        Package("zv_gembomb_4", 129000, 3, 60000, Some(CurrencyType.EquipLegendaryKey, 50)),
        Package("zv_mastery_package_0", 33000, 15, 7000, Some(CurrencyType.MasteryPotion, 15)),
        Package("zv_mastery_package_1", 66000, 15, 14000, Some(CurrencyType.MasteryPotion, 30)),
        Package("zv_loot_package_0", 11000, 20, 2250, ViewLocale.UpgradeArtifact, Boxes(ArtifactBoxTier.Unknown, 10), Boxes(ArtifactBoxTier.Silver, 20)),
        Package("zv_loot_package_1", 44000, 12, 10000, ViewLocale.UpgradeArtifact, Boxes(ArtifactBoxTier.Unknown, 40), Boxes(ArtifactBoxTier.Gold, 15)),
        Package("zv_loot_package_2", 129000, 12, 30000, ViewLocale.UpgradeArtifact, Boxes(ArtifactBoxTier.Unknown, 120), Boxes(ArtifactBoxTier.Diamond, 25)),
    ];

    private static ShopModel Package(string pid, int price, int benefit, int gems, params ReadOnlySpan<ItemBase> rewards) =>
        Package(pid, price, benefit, gems, ViewLocale.None, rewards);

    private static ShopModel Package(string pid, int price, int benefit, int gems, ViewLocale usedIn, params ReadOnlySpan<ItemBase> rewards) =>
        new(pid, [Some(CurrencyType.Gem, gems), .. rewards]) { Price = price, BuyMax = 1, BenefitValue = benefit, UsedIn = usedIn };
}
