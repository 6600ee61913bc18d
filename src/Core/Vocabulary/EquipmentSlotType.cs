namespace Quorvane.Core;

public enum EquipmentSlotType
{
    None = -1,
    Weapon = 0,
    Armor = 1,
    Helmet = 2,
    Gloves = 3,
    Ring = 4,
    Amulet = 5,
}
