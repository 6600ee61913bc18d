/*
 * Maps an equipment type to the slot that it fills. Shields share the weapon slot with swords,
 * bows and daggers, None stays None, and a type without an arm throws, so a new type needs one
 * here.
 */
namespace Quorvane.Core;

public static class EquipmentTypeExtensions
{
    public static EquipmentSlotType GetSlotType(this EquipmentType type) => type switch
    {
        EquipmentType.None => EquipmentSlotType.None,
        EquipmentType.Sword or EquipmentType.Bow or EquipmentType.Shield or EquipmentType.Dagger => EquipmentSlotType.Weapon,
        EquipmentType.Helmet => EquipmentSlotType.Helmet,
        EquipmentType.Armor => EquipmentSlotType.Armor,
        EquipmentType.Gloves => EquipmentSlotType.Gloves,
        EquipmentType.Ring => EquipmentSlotType.Ring,
        EquipmentType.Amulet => EquipmentSlotType.Amulet,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };
}
