using static Quorvane.Core.CurrencyType;
using static Quorvane.Shop.Goods;

namespace Quorvane.Events;

/// <summary>Sells for the coins of all rush events, and stays open between them.</summary>
public sealed class RushEventShop(ItemManager items, StageManager stages)
    : CoinShopHandler(items, stages, ItemTrace.RushEventShopPurchase, RushEventCoin), IShopHandler
{
    string IShopHandler.ShopName => "RushShop";

    public override ShopType ShopType => ShopType.Event;

    protected override ViewLocale Locale => ViewLocale.MainEventRush;

    protected override IReadOnlyList<ShopModel> Catalogue { get; } =
    [
        ForCoins("gold_2h", Gold_2Hour, 1, 10, -1, ResetCycle.None),
        ForCoins("energy", Energy, 10, 10, 5, ResetCycle.Daily),
        ForCoins("spirit_stone_2h", EquipStone_2Hour, 1, 10, 10, ResetCycle.Daily),
        ForCoins("upgrade_stone_2h", UpgradeStone_2Hour, 1, 10, 5, ResetCycle.Daily),
        ForCoins("equipment_recipe", EquipmentRecipe, 1, 50, 20, ResetCycle.Weekly),
        ForCoins("pickaxe", MinePickaxe, 5, 10, 20, ResetCycle.Weekly, ViewLocale.DungeonMine),
        ForCoins("common_key", EquipCommonKey, 1, 10, 60, ResetCycle.Monthly),
        ForCoins("golden_key", EquipGoldenKey, 1, 25, 60, ResetCycle.Monthly),
        ForCoins("legendary_key", EquipLegendaryKey, 1, 50, 60, ResetCycle.Monthly),
        ForCoins("catacomb_ticket", CatacombTicket, 1, 80, 10, ResetCycle.Monthly),
        ForCoins("gold_temple_ticket", GoldTempleTicket, 1, 80, 10, ResetCycle.Monthly),
        ForCoins("arsenal_ticket", ArsenalTicket, 1, 80, 10, ResetCycle.Monthly),
        ForCoins("hero_equip_box", EquipSelectionTicketA, 1, 3000, 5, ResetCycle.Monthly),
        ForCoins("s_hero_equip_box", EquipSelectionTicketS, 1, 5000, 2, ResetCycle.Monthly),
    ];

    private static ShopModel ForCoins(string name, CurrencyType reward, int amount, int price, int buyMax, ResetCycle cycle,
        ViewLocale usedIn = ViewLocale.None) =>
        new("zv_rush_shop_" + name, Some(reward, amount)) { CurrencyType = RushEventCoin, Price = price, BuyMax = buyMax, ResetCycle = cycle, UsedIn = usedIn };
}
