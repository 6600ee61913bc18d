namespace Quorvane.Dungeons;

/// <summary>Sells equipment for arena coins, and the hammer that takes merged pieces apart.</summary>
public sealed class PvpShop(ItemManager items, StageManager stages, EquipmentManager equipment)
    : CoinShopHandler(items, stages, ItemTrace.PvpShop, CurrencyType.PvpCoin)
{
    private static readonly (string Name, string Kind)[] Kinds =
    [
        ("sword", "Sword"), ("dagger", "Dagger"), ("bow", "Bow"), ("shield", "Shield"), ("armor", "Armor"), ("helmet", "Helmet"),
        ("glove", "Gloves"), ("ring", "Ring"), ("amulet", "Amulet"),
    ];

    public override ShopType ShopType => ShopType.Pvp;

    protected override ViewLocale Locale => ViewLocale.DungeonPVP;

    protected override IReadOnlyList<ShopModel> Catalogue =>
    [
        Offer("zv_pvp_shop_reset_hammer", new CurrencyItem(CurrencyType.EquipmentResetHammer, 1), 1000, 3),
        .. Offers("s_hero", "Superior", 3000, 2),
        .. Offers("hero", "Normal", 500, 5),
    ];

    private static ShopModel Offer(string product, ItemBase item, int price, int buyMax) => new(product, item)
    {
        CurrencyType = CurrencyType.PvpCoin,
        Price = price,
        BuyMax = buyMax,
        ResetCycle = ResetCycle.Monthly,
    };

    /// <summary>All pieces of one grade.</summary>
    private IEnumerable<ShopModel> Offers(string name, string grade, int price, int buyMax) =>
        from kind in Kinds
        from number in Enumerable.Range(0, 3)
        where Enum.TryParse<EquipmentKey>($"{kind.Kind}_{grade}_{number}", out _)
        select Offer($"zv_pvp_shop_{name}_{kind.Name}_{number}",
            equipment.GenerateEquipment(Enum.Parse<EquipmentKey>($"{kind.Kind}_{grade}_{number}"), Tier.A, 0)!, price, buyMax);
}
