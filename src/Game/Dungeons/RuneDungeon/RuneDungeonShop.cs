namespace Quorvane.Dungeons;

/// <summary>Sells the mightiest runes for the coins of the rune dungeon.</summary>
public sealed class RuneDungeonShop(ItemManager items, StageManager stages, RuneManager runes)
    : CoinShopHandler(items, stages, ItemTrace.RuneDungeonShop, CurrencyType.RuneShopCoin)
{
    private const int Price = 2000;
    private const int BuyMax = 3;

    private static readonly (PidType Product, RuneKey Rune)[] Offers =
    [
        (PidType.zv_rune_shop_armory, RuneKey.Armory),
        (PidType.zv_rune_shop_heavy_blow, RuneKey.HeavyBlow),
        (PidType.zv_rune_shop_magic_overload, RuneKey.MagicOverload),
        (PidType.zv_rune_shop_chain_saw_weapon, RuneKey.ChainSawWeapon),
        (PidType.zv_rune_shop_guide_projectile, RuneKey.GuideProjectile),
        (PidType.zv_rune_shop_contempt, RuneKey.Contempt),
        (PidType.zv_rune_shop_elemental_resonance, RuneKey.ElementalResonance),
        (PidType.zv_rune_shop_titan, RuneKey.Titan),
        (PidType.zv_rune_shop_meteor, RuneKey.Meteor),
        (PidType.zv_rune_shop_frozen_orb, RuneKey.FrozenOrb),
        (PidType.zv_rune_shop_lightning_storm, RuneKey.LightningStorm),
        (PidType.zv_rune_shop_hurricane, RuneKey.Hurricane),
        (PidType.zv_rune_shop_judgment_of_light, RuneKey.JudgmentOfLight),
        (PidType.zv_rune_shop_black_hole, RuneKey.BlackHole),
    ];

    public override ShopType ShopType => ShopType.RuneDungeon;

    protected override ViewLocale Locale => ViewLocale.DungeonRune;

    protected override IReadOnlyList<ShopModel> Catalogue { get; } =
    [
        .. Offers.Select(offer => new ShopModel(offer.Product.ToString(), runes.GetRune(offer.Rune)!.Clone(1))
        {
            CurrencyType = CurrencyType.RuneShopCoin,
            Price = Price,
            BuyMax = BuyMax,
            ResetCycle = ResetCycle.Monthly,
        }),
    ];
}
