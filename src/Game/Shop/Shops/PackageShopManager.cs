using static Quorvane.Shop.Goods;

namespace Quorvane.Shop;

/// <summary>Sells daily, weekly and monthly bundles, with free gems in each cycle.</summary>
public sealed class PackageShopManager(ItemManager items, StageManager stages) : BaseShopHandler(items, stages, ItemTrace.PackageShopPurchase)
{
    public override ShopType ShopType => ShopType.Package;

    protected override ViewLocale Locale => ViewLocale.ShopPackage;

    protected override IReadOnlyList<ShopModel> Catalogue { get; } =
    [
        new("zv_daily_freegem", Some(CurrencyType.Gem, 50)) { BuyMax = 1, ResetCycle = ResetCycle.Daily },
        Package("zv_daily_equipstone", ResetCycle.Daily, 3300, 3, 600, ViewLocale.CharacterWorkshop, Some(CurrencyType.EquipStone, 500)),
        Package("zv_daily_dungeon", ResetCycle.Daily, 3300, 1, 600, ViewLocale.DungeonCatacomb, Tickets(2)),
        Package("zv_daily_energy", ResetCycle.Daily, 3300, 1, 700, Some(CurrencyType.Energy, 200)),
        Package("zv_daily_rune", ResetCycle.Daily, 3300, 1, 600, ViewLocale.CharacterRune,
            Some(CurrencyType.RunePickaxe, 6), Some(CurrencyType.RuneDungeonTicket, 1)),
        Package("zv_daily_legendkey", ResetCycle.Daily, 6600, 1, 1200, Some(CurrencyType.EquipmentRecipe, 10), Some(CurrencyType.EquipLegendaryKey, 3)),
        Package("zv_daily_loot", ResetCycle.Daily, 14000, 1, 2800, ViewLocale.UpgradeArtifact,
            Boxes(ArtifactBoxTier.Bronze, 10), Boxes(ArtifactBoxTier.Silver, 5), Boxes(ArtifactBoxTier.Gold, 1)),
        new("zv_weekly_freegem", Some(CurrencyType.Gem, 100)) { BuyMax = 1, ResetCycle = ResetCycle.Weekly },
        Package("zv_weekly_equipstone", ResetCycle.Weekly, 11000, 3, 2000, ViewLocale.CharacterWorkshop, Some(CurrencyType.EquipStone, 1500)),
        Package("zv_weekly_dungeon", ResetCycle.Weekly, 11000, 1, 2000, ViewLocale.DungeonCatacomb, Tickets(5)),
        Package("zv_weekly_rune", ResetCycle.Weekly, 11000, 3, 2000, ViewLocale.CharacterRune,
            Some(CurrencyType.RunePickaxe, 20), Some(CurrencyType.RuneDungeonTicket, 2)),
        Package("zv_weekly_pickaxe", ResetCycle.Weekly, 29000, 1, 7200, ViewLocale.DungeonMine, Some(CurrencyType.MinePickaxe, 400)),
        Package("zv_weekly_loot", ResetCycle.Weekly, 33000, 5, 6600, ViewLocale.UpgradeArtifact, Boxes(ArtifactBoxTier.Silver, 30)),
        new("zv_monthly_freegem", Some(CurrencyType.Gem, 300)) { BuyMax = 1, ResetCycle = ResetCycle.Monthly },
        Package("zv_monthly_equipstone", ResetCycle.Monthly, 33000, 3, 7200, ViewLocale.CharacterWorkshop, Some(CurrencyType.EquipStone, 4500)),
        Package("zv_monthly_dungeon", ResetCycle.Monthly, 33000, 1, 7200, ViewLocale.DungeonCatacomb, Tickets(10)),
        Package("zv_monthly_rune", ResetCycle.Monthly, 33000, 10, 7200, ViewLocale.CharacterRune, Some(CurrencyType.RunePickaxe, 65)),
        Package("zv_monthly_loot", ResetCycle.Monthly, 66000, 10, 14000, ViewLocale.UpgradeArtifact, Boxes(ArtifactBoxTier.Gold, 30)),
    ];

    private static ShopModel Package(string pid, ResetCycle cycle, int price, int buyMax, int gems, params ReadOnlySpan<ItemBase> rewards) =>
        Package(pid, cycle, price, buyMax, gems, ViewLocale.None, rewards);

    private static ShopModel Package(string pid, ResetCycle cycle, int price, int buyMax, int gems, ViewLocale usedIn, params ReadOnlySpan<ItemBase> rewards) =>
        new(pid, [Some(CurrencyType.Gem, gems), .. rewards])
        {
            Price = price,
            BuyMax = buyMax,
            ResetCycle = cycle,
            BenefitValue = rewards[0] is ArtifactBoxItem ? 8 : 6,
            UsedIn = usedIn,
        };

    private static ItemBase[] Tickets(int amount) =>
        [Some(CurrencyType.CatacombTicket, amount), Some(CurrencyType.GoldTempleTicket, amount), Some(CurrencyType.ArsenalTicket, amount)];
}
