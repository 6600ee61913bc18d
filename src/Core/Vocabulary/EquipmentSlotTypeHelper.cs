namespace Quorvane.Core;

public static class EquipmentSlotTypeHelper
{
    public const int ValidLength = 6;

    public static IReadOnlyList<EquipmentSlotType> AllValidTypes { get; } =
    [
        EquipmentSlotType.Weapon, EquipmentSlotType.Armor, EquipmentSlotType.Helmet,
        EquipmentSlotType.Gloves, EquipmentSlotType.Ring, EquipmentSlotType.Amulet,
    ];

    public static bool IsValid(this EquipmentSlotType slotType) =>
        slotType is >= EquipmentSlotType.Weapon and <= EquipmentSlotType.Amulet;

    /// <summary>The bit that marks the slot in an equipment key.</summary>
    public static EquipmentKey GetEquipmentKey(this EquipmentSlotType slotType) => slotType switch
    {
        EquipmentSlotType.None => EquipmentKey.None,
        EquipmentSlotType.Weapon => EquipmentKey.WeaponSlot,
        EquipmentSlotType.Armor => EquipmentKey.ArmorSlot,
        EquipmentSlotType.Helmet => EquipmentKey.HelmetSlot,
        EquipmentSlotType.Gloves => EquipmentKey.GlovesSlot,
        EquipmentSlotType.Ring => EquipmentKey.RingSlot,
        EquipmentSlotType.Amulet => EquipmentKey.AmuletSlot,
        _ => throw new ArgumentOutOfRangeException(nameof(slotType), slotType, null),
    };

    public static string GetName(this EquipmentSlotType slotType) => Lang.GetStringFromKey($"main_slot_{slotType}");

    public static Sprite? GetImage(this EquipmentSlotType slotType) =>
        ImageUtil.GetSpriteFromAtlas(AtlasType.main, $"EquipmentSlotType_{slotType}");
}
