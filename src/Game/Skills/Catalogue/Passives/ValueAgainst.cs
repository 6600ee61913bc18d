namespace Quorvane.Skills;

/// <summary>Makes its owner's hits stronger against some targets: one of its stats, times what the target is worth.</summary>
public abstract class ValueAgainst(StatType stat, Func<Character, float> worthOf) : SkillController
{
    public override float GetSkillValue(Character target) => worthOf(target) is var worth and not 0 ? worth * GetSkillStat(stat, true) : 0;
}
