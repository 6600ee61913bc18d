namespace Quorvane.Skills;

public enum SkillCategory
{
    None = 0,
    Normal = 1,
    Status = 2,
    Ultimate = 3,
    Weapon = 4,
    EquipStone = 5,
    Equipments = 6,
    Monster = 7,
    Augment = 8,
    Talent = 9,
    Buff = 10,
    RuneSkill = 11,
    RelicSkill = 12,
}
