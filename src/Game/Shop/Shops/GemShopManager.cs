namespace Quorvane.Shop;

/// <summary>Gives away gems once a day, and sells more. The first purchase of each pack grants double.</summary>
public sealed class GemShopManager(ItemManager items, StageManager stages) : BaseShopHandler(items, stages, ItemTrace.GemShopPurchase)
{
    public override ShopType ShopType => ShopType.Gem;

    protected override ViewLocale Locale => ViewLocale.ShopGem;

    protected override IReadOnlyList<ShopModel> Catalogue { get; } =
    [
        new("zv_gem_0", Gems(50)) { BuyMax = 1, ResetCycle = ResetCycle.Daily },
        new("zv_gem_1", Gems(220)) { Price = 1100, BuyMax = -1 },
        new("zv_gem_2", Gems(1120)) { Price = 5500, BuyMax = -1 },
        new("zv_gem_3", Gems(2250)) { Price = 11000, BuyMax = -1 },
        new("zv_gem_4", Gems(7000)) { Price = 33000, BuyMax = -1 },
        new("zv_gem_5", Gems(14400)) { Price = 66000, BuyMax = -1 },
        new("zv_gem_6", Gems(30000)) { Price = 129000, BuyMax = -1 },
    ];

    public static bool IsDoubled(ShopDataContainer product) => product is { Model.IsForMoney: true, SaveData.BuyCount: 0 };

    protected override IEnumerable<ItemBase> GetShopRewards(ShopDataContainer product) =>
        IsDoubled(product) ? base.GetShopRewards(product).Concat(((ShopModel)product.Model).Rewards) : base.GetShopRewards(product);

    private static CurrencyItem Gems(int amount) => new(CurrencyType.Gem, amount);
}
