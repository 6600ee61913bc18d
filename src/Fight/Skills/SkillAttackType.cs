namespace Quorvane.Skills;

public enum SkillAttackType
{
    Normal = 0,
    CounterAttack = 1,
}
