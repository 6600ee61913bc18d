namespace Quorvane.Skills;

public enum SkillEffectType
{
    Buff = 0,
    Debuff = 1,
    Effect = 2,
}
