namespace Quorvane.Skills;

/// <summary>Raises one stat of another card of the same weapon, once, when it is gained.</summary>
public abstract class SiblingRaise(SkillName sibling, StatType stat) : Improvement
{
    /// <summary>What the other card has of the stat with this one.</summary>
    protected float Raised => SkillManager.GetSkillRef(sibling)!.GetOnlySkillLevelStat(stat, 0, Owner)
        + (Owner?.OwnSkills.ContainsKey(SkillData.Name) == true ? 0 : GetSkillStat(stat, true));

    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        owner.Stats.SetModifierStat(sibling, stat, GetSkillStat(stat, true));
    }
}
