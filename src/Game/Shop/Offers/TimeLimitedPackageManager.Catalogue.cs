using static Quorvane.Shop.Goods;

namespace Quorvane.Shop;

public sealed partial class TimeLimitedPackageManager
{
    private static readonly Terms ForTwoHours = new(TimeSpan.FromHours(2), IsOnce: false);
    private static readonly Terms OnceForTwoHours = new(TimeSpan.FromHours(2), IsOnce: true);
    private static readonly Terms OnceForADay = new(TimeSpan.FromDays(1), IsOnce: true);

    private static readonly (string Slot, EquipmentKey Promotion)[] Slots =
    [
        ("weapon", EquipmentKey.WeaponPromotion), ("armor", EquipmentKey.ArmorPromotion), ("helmet", EquipmentKey.HelmetPromotion),
        ("gloves", EquipmentKey.GlovesPromotion), ("ring", EquipmentKey.RingPromotion), ("amulet", EquipmentKey.AmuletPromotion),
    ];

    private static Terms TermsOf(string pid) =>
        pid.StartsWith("zv_time_equip_slot", StringComparison.Ordinal) ? ForTwoHours
        : pid.StartsWith("zv_time_superior", StringComparison.Ordinal) ? OnceForADay
        : OnceForTwoHours;

    private static ShopModel[] CreateCatalogue(EquipmentManager equipment) =>
    [
        .. Slots.Select(static row => Package("zv_time_equip_slot_" + row.Slot, 33000, 10,
            EquipmentManager.GeneratePromotion(row.Promotion, Tier.A, 2), Some(CurrencyType.UpgradeStone, 1000), Some(CurrencyType.EquipmentRecipe, 35))),
        .. EquipmentKeyHelper.CachedAllTypes.Where(EquipmentKeyHelper.IsSuperior).SelectMany(key => SuperiorPackages(equipment, key)),
        Package("zv_equipmentup_0", 6600, 10, Some(CurrencyType.EquipmentRecipe, 15), Some(CurrencyType.UpgradeStone, 500), Some(CurrencyType.Gem, 1000)),
        Package("zv_equipmentup_1", 11000, 10, Some(CurrencyType.EquipmentRecipe, 35), Some(CurrencyType.UpgradeStone, 1000), Some(CurrencyType.Gem, 2000)),
        Package("zv_equipmentup_2", 22000, 10, Some(CurrencyType.EquipmentRecipe, 60), Some(CurrencyType.UpgradeStone, 2000), Some(CurrencyType.Gem, 4000)),
    ];

    private static ShopModel[] SuperiorPackages(EquipmentManager equipment, EquipmentKey key)
    {
        var (piece, promotion) = (equipment.GenerateEquipment(key, Tier.A, 0)!, key.GetPromotionInEquipmentKey());
        return
        [
            Package(PidOf(key, isHalf: false), 129000, 25, piece, piece, EquipmentManager.GeneratePromotion(promotion, Tier.A, 4),
                Some(CurrencyType.UpgradeStone, 1500), Some(CurrencyType.EquipmentRecipe, 75)),
            Package(PidOf(key, isHalf: true), 66000, 22, piece, EquipmentManager.GeneratePromotion(promotion, Tier.A, 2),
                Some(CurrencyType.UpgradeStone, 700), Some(CurrencyType.EquipmentRecipe, 35)),
        ];
    }

    /// <summary>The product of Gloves_Superior_0 is called "zv_time_superior_glove1".</summary>
    internal static string PidOf(EquipmentKey superior, bool isHalf)
    {
        var typeName = superior.GetEquipmentType() is EquipmentType.Gloves ? "glove" : superior.GetEquipmentType().ToString().ToLowerInvariant();
        return $"zv_time_superior_{typeName}{superior.GetEquipmentId()}{(isHalf ? "_half" : "")}";
    }

    private static ShopModel Package(string pid, int price, int benefit, params IReadOnlyList<ItemBase> rewards) =>
        new(pid, rewards) { Price = price, BuyMax = 1, BenefitValue = benefit };

    /// <summary>How long an offer lasts, and whether it appears only once.</summary>
    private readonly record struct Terms(TimeSpan Duration, bool IsOnce);
}
