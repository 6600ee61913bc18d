namespace Quorvane.Core;

public static class EquipmentKeyHelper
{
    /// <summary>Every kind of equipment: amulets first, superior weapons last.</summary>
    public static IReadOnlyList<EquipmentKey> CachedAllTypes { get; } =
        Enum.GetValues<EquipmentKey>().Where(IsEquipment).Distinct().Order().ToArray();

    public static IReadOnlyList<EquipmentKey> GetAllTypes() => CachedAllTypes;

    /// <summary>The kinds that have every bit of <paramref name="slotMask"/>, of both grades unless one is asked for.</summary>
    public static IEnumerable<EquipmentKey> GetEquipTypes(EquipmentKey slotMask, bool? isSuperior = null) =>
        CachedAllTypes.Where(key => (key & slotMask) == slotMask && MatchesGrade(key, isSuperior));

    public static IEnumerable<EquipmentKey> GetEquipKeysByEquipmentType(EquipmentType type, bool? isSuperior = null) =>
        CachedAllTypes.Where(key => key.GetEquipmentType() == type && MatchesGrade(key, isSuperior));

    public static int GetEquipmentId(this EquipmentKey key) => (int)(key & EquipmentKey.IdMask);

    /// <summary>Whether the key names a piece, not a mask or a promotion.</summary>
    public static bool IsEquipment(this EquipmentKey key) => (key & EquipmentKey.IdMask) != 0 && (key & EquipmentKey.SlotMask) != 0;

    public static bool IsSuperior(this EquipmentKey key) => (key & EquipmentKey.SuperiorGrade) != 0;

    public static bool IsPromotion(this EquipmentKey key) => (key & EquipmentKey.PromotionEquipment) != 0;

    /// <summary>The promotion key of the slot in which the piece is worn.</summary>
    public static EquipmentKey GetPromotionInEquipmentKey(this EquipmentKey key) =>
        key & EquipmentKey.SlotMask | EquipmentKey.PromotionEquipment;

    public static EquipmentSlotType GetSlotType(this EquipmentKey key) => (key & EquipmentKey.SlotMask) switch
    {
        EquipmentKey.WeaponSlot => EquipmentSlotType.Weapon,
        EquipmentKey.ArmorSlot => EquipmentSlotType.Armor,
        EquipmentKey.HelmetSlot => EquipmentSlotType.Helmet,
        EquipmentKey.GlovesSlot => EquipmentSlotType.Gloves,
        EquipmentKey.RingSlot => EquipmentSlotType.Ring,
        EquipmentKey.AmuletSlot => EquipmentSlotType.Amulet,
        _ => EquipmentSlotType.None,
    };

    public static EquipmentType GetEquipmentType(this EquipmentKey key) => key.GetSlotType() switch
    {
        EquipmentSlotType.Weapon => GetWeaponType(key),
        EquipmentSlotType.Armor => EquipmentType.Armor,
        EquipmentSlotType.Helmet => EquipmentType.Helmet,
        EquipmentSlotType.Gloves => EquipmentType.Gloves,
        EquipmentSlotType.Ring => EquipmentType.Ring,
        EquipmentSlotType.Amulet => EquipmentType.Amulet,
        _ => EquipmentType.None,
    };

    private static EquipmentType GetWeaponType(EquipmentKey key) => (key & EquipmentKey.SubTypeMask) switch
    {
        EquipmentKey.SubTypeSword => EquipmentType.Sword,
        EquipmentKey.SubTypeBow => EquipmentType.Bow,
        EquipmentKey.SubTypeShield => EquipmentType.Shield,
        EquipmentKey.SubTypeDagger => EquipmentType.Dagger,
        _ => EquipmentType.None,
    };

    private static bool MatchesGrade(EquipmentKey key, bool? isSuperior) => isSuperior is null || key.IsSuperior() == isSuperior;
}
