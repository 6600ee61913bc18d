namespace Quorvane.Core;

/// <summary>What a mastery node raises.</summary>
public enum MasteryStatType
{
    None = 0,
    Stat = 1,
    Skill = 2,
    SkillModifier = 3,
}
