namespace Quorvane.Core;

public static class SkillTypeExtensions
{
    /// <summary>The type that players tell apart: all passive kinds are one.</summary>
    public static SkillType PrimalSkillType(this SkillType type) =>
        type is SkillType.Passive_SubSkill or SkillType.Passive_StatApplyer ? SkillType.Passive : type;
}
