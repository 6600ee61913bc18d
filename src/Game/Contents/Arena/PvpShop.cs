/*
 * Lists the arena shop's monthly offers, which CoinShopHandler sells for arena coins. Catalogue
 * joins two grades, and Offers crosses the kinds with the numbers 0 to 2 to make the models of
 * each.
 */
namespace Quorvane.Contents;

/// <summary>Sells equipment for the coins of the arena.</summary>
public sealed class PvpShop(ItemManager items, StageManager stages, EquipmentManager equipment) : CoinShopHandler(items, stages, ItemTrace.PvpShop, CurrencyType.PvpCoin)
{
    /// <summary>
    /// Name goes into the offer's id and Kind into the equipment key; they differ in more than
    /// case, as with glove and Gloves.
    /// </summary>
    private static readonly (string Name, string Kind)[] Kinds =
    [
        ("sword", "Sword"), ("dagger", "Dagger"), ("bow", "Bow"), ("shield", "Shield"), ("armor", "Armor"), ("helmet", "Helmet"),
        ("glove", "Gloves"), ("ring", "Ring"), ("amulet", "Amulet"),
    ];

    public override ShopType ShopType => ShopType.Pvp;

    protected override ViewLocale Place => ViewLocale.DungeonPVP;

    /// <summary>
    /// Built anew at each read, with newly generated equipment.
    /// </summary>
    protected override IReadOnlyList<ShopModel> Catalogue => [.. Offers("s_hero", "Superior", 3000, 2), .. Offers("hero", "Normal", 500, 5)];

    /// <summary>All pieces of one grade.</summary>
    private IEnumerable<ShopModel> Offers(string name, string grade, int price, int most) =>
        from kind in Kinds
        from number in Enumerable.Range(0, 3)
        where Enum.TryParse<EquipmentKey>($"{kind.Kind}_{grade}_{number}", out _)
        select new ShopModel($"zv_pvp_shop_{name}_{kind.Name}_{number}", equipment.GenerateEquipment(Enum.Parse<EquipmentKey>($"{kind.Kind}_{grade}_{number}"), Tier.A, 0)!)
        {
            // Combinations without an equipment key were dropped above, so the parse finds its
            // member.
            CurrencyType = CurrencyType.PvpCoin,
            Price = price,
            BuyMax = most,
            ResetCycle = ResetCycle.Monthly,
        };
}
