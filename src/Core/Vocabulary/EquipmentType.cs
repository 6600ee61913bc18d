namespace Quorvane.Core;

[Flags]
public enum EquipmentType : uint
{
    None = 0,
    Sword = 1,
    Bow = 2,
    Shield = 3,
    Dagger = 4,
    Helmet = 5,
    Armor = 6,
    Gloves = 7,
    Ring = 8,
    Amulet = 9,
}
