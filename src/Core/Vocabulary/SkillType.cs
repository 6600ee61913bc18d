namespace Quorvane.Core;

public enum SkillType
{
    None = 0,
    Active = 1,
    Passive = 2,
    Passive_SubSkill = 3,
    Passive_StatApplyer = 4,
    Modular = 5,
}
