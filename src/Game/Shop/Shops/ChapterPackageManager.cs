using static Quorvane.Shop.Goods;

namespace Quorvane.Shop;

/// <summary>Sells a bundle for each of several chapters, once the player has reached it.</summary>
public sealed class ChapterPackageManager(ItemManager items, StageManager stages) : BaseShopHandler(items, stages, ItemTrace.EquipmentShopPurchase)
{
    public override ShopType ShopType => ShopType.Equipment;

    protected override ViewLocale Locale => ViewLocale.ShopSpecialPackage;

    protected override IReadOnlyList<ShopModel> Catalogue { get; } =
    [
        Package(0, 1500, 2, Some(CurrencyType.EquipLegendaryKey, 5), Some(CurrencyType.Energy, 30), Some(CurrencyType.Gem, 1200)),
        Package(1, 4400, 4, Some(CurrencyType.EquipLegendaryKey, 10), Some(CurrencyType.CatacombTicket, 4), Some(CurrencyType.EquipStone_2Hour, 8),
            Some(CurrencyType.Energy, 80), Some(CurrencyType.Gem, 3000)),
        Package(2, 4400, 6, Some(CurrencyType.EquipLegendaryKey, 10), Some(CurrencyType.GoldTempleTicket, 4), Some(CurrencyType.EquipStone_2Hour, 8),
            Some(CurrencyType.Energy, 80), Some(CurrencyType.Gem, 3000)),
        Package(3, 7700, 8, Some(CurrencyType.EquipLegendaryKey, 20), Some(CurrencyType.ArsenalTicket, 4), Some(CurrencyType.EquipStone_2Hour, 16),
            Some(CurrencyType.Energy, 120), Some(CurrencyType.Gem, 6200)),
        Package(4, 15000, 10, Some(CurrencyType.EquipLegendaryKey, 20), Some(CurrencyType.MinePickaxe, 280), Some(CurrencyType.EquipStone_2Hour, 16),
            Some(CurrencyType.Energy, 150), Some(CurrencyType.Gem, 8500)),
        Package(5, 22000, 12, Some(CurrencyType.EquipLegendaryKey, 20), Some(CurrencyType.PvpCoin, 600), Some(CurrencyType.EquipStone_2Hour, 24),
            Some(CurrencyType.Energy, 200), Some(CurrencyType.Gem, 10000)),
        Package(6, 29000, 15, Some(CurrencyType.EquipLegendaryKey, 20), GoldenBoxes, Some(CurrencyType.EquipStone_2Hour, 24),
            Some(CurrencyType.Energy, 220), Some(CurrencyType.Gem, 14000)),
        Package(7, 39000, 18, Some(CurrencyType.EquipLegendaryKey, 25), GoldenBoxes, Some(CurrencyType.EquipmentRecipe, 30),
            Some(CurrencyType.Energy, 260), Some(CurrencyType.Gem, 17500)),
        Package(8, 44000, 20, Some(CurrencyType.EquipLegendaryKey, 25), Some(CurrencyType.RunePickaxe, 15), Some(CurrencyType.EquipmentRecipe, 60),
            Some(CurrencyType.Energy, 300), Some(CurrencyType.Gem, 19000)),
        Package(9, 55000, 25, Some(CurrencyType.EquipLegendaryKey, 30), Some(CurrencyType.RunePickaxe, 24), GoldenBoxes,
            Some(CurrencyType.Energy, 400), Some(CurrencyType.Gem, 25000)),
        .. new[] { 30, 40, 55, 75, 100, 125 }.Select(static (chapter, index) => Package(10 + index, 55000, chapter, Some(CurrencyType.EquipLegendaryKey, 30),
            Some(CurrencyType.RunePickaxe, 24), GoldenBoxes, Some(CurrencyType.Energy, 400), Some(CurrencyType.Gem, 25000))),
    ];

    private static ItemBase GoldenBoxes => Boxes(ArtifactBoxTier.Gold, 10);

    private static ShopModel Package(int number, int price, int chapter, params IReadOnlyList<ItemBase> rewards) =>
        new($"zv_new_chapter_package_{number}", rewards)
        {
            Price = price,
            BuyMax = 1,
            BenefitValue = 10,
            Chapter = chapter,
            UsedIn = rewards[1] is CurrencyItem contentItem ? PlaceOf(contentItem.SubType) : ViewLocale.None,
        };

    private static ViewLocale PlaceOf(CurrencyType currency) => currency switch
    {
        CurrencyType.MinePickaxe => ViewLocale.DungeonMine,
        CurrencyType.PvpCoin => ViewLocale.DungeonPVP,
        CurrencyType.RunePickaxe => ViewLocale.CharacterRune,
        _ => ViewLocale.None,
    };
}
