namespace Quorvane.Shop;

/// <summary>Sells everyday items for gems, restocked daily.</summary>
public sealed class CommonShopManager(ItemManager items, QuestManager quests, StageManager stages)
    : BaseShopHandler(items, stages, ItemTrace.CommonShopPurchase)
{
    public override ShopType ShopType => ShopType.Common;

    protected override ViewLocale Locale => ViewLocale.ShopCommon;

    protected override IReadOnlyList<ShopModel> Catalogue { get; } =
    [
        ForAd("zv_common_shop_gold_ad", CurrencyType.Gold_2Hour),
        ForAd("zv_common_shop_equipmentrecipe", CurrencyType.EquipmentRecipe),
        Daily("zv_common_shop_gold_0", new CurrencyItem(CurrencyType.Gold_8Hour, 1), 180, -1),
        Daily("zv_common_shop_gold_1", new CurrencyItem(CurrencyType.Gold_24Hour, 1), 540, -1),
        Daily("zv_common_shop_loot_1", new ArtifactBoxItem(ArtifactBoxTier.Wood, 1), 160, 1, usedIn: ViewLocale.UpgradeArtifact),
        Daily("zv_common_shop_loot_2", new ArtifactBoxItem(ArtifactBoxTier.Bronze, 2), 1280, 1, 20, ViewLocale.UpgradeArtifact),
        Daily("zv_common_shop_loot_3", new ArtifactBoxItem(ArtifactBoxTier.Silver, 1), 800, 1, 50, ViewLocale.UpgradeArtifact),
        Daily("zv_common_shop_loot_4", new ArtifactBoxItem(ArtifactBoxTier.Gold, 1), 2160, 1, 40, ViewLocale.UpgradeArtifact),
        Daily("zv_common_shop_upgradestone_0", new CurrencyItem(CurrencyType.UpgradeStone_2Hour, 1), 300, 5),
        Daily("zv_common_shop_equipstone_0", new CurrencyItem(CurrencyType.EquipStone_2Hour, 1), 300, 5, usedIn: ViewLocale.CharacterWorkshop),
        Daily("zv_common_shop_minepickaxe", new CurrencyItem(CurrencyType.MinePickaxe, 10), 200, 3, usedIn: ViewLocale.DungeonMine),
        Daily("zv_common_shop_equipcommonkey", new CurrencyItem(CurrencyType.EquipCommonKey, 1), 56, 3, 30),
        Daily("zv_common_shop_equiplegendarykey", new CurrencyItem(CurrencyType.EquipLegendaryKey, 1), 200, 1, 33),
        Daily("zv_common_shop_runepickaxe", new CurrencyItem(CurrencyType.RunePickaxe, 1), 500, 20, 35, ViewLocale.CharacterRune),
    ];

    protected override void OnBought(string productId, int count) => quests.UpdateProgress(QuestType.BuyCommonShop, count);

    private static ShopModel ForAd(string pid, CurrencyType reward) =>
        new(pid, new CurrencyItem(reward, 1)) { ResetCycle = ResetCycle.Daily, AdMax = 1 };

    private static ShopModel Daily(string pid, ItemBase reward, int price, int buyMax, int discount = 0, ViewLocale usedIn = ViewLocale.None) =>
        new(pid, reward)
        {
            CurrencyType = CurrencyType.Gem,
            Price = price,
            BuyMax = buyMax,
            ResetCycle = ResetCycle.Daily,
            DiscountRate = discount,
            UsedIn = usedIn,
        };
}
