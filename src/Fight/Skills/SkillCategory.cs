namespace Quorvane.Skills;

public enum SkillCategory
{
    /// <summary>The elements' own effects, such as burning.</summary>
    None = 0,

    /// <summary>The cards of a battle.</summary>
    Normal = 1,

    /// <summary>Cards that only raise one of the hero's stats.</summary>
    Status = 2,

    Ultimate = 3,

    /// <summary>The weapons themselves.</summary>
    Weapon = 4,

    /// <summary>From spirit stones.</summary>
    EquipStone = 5,

    /// <summary>From equipment.</summary>
    Equipments = 6,

    /// <summary>Of monsters.</summary>
    Monster = 7,

    /// <summary>Strong passive skills, offered a few times in a battle.</summary>
    Augment = 8,

    /// <summary>From mastery.</summary>
    Talent = 9,

    /// <summary>For watching an ad.</summary>
    Buff = 10,

    /// <summary>From runes.</summary>
    RuneSkill = 11,

    /// <summary>From relics.</summary>
    RelicSkill = 12,
}
