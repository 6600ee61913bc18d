namespace Quorvane.Skills;

/// <summary>Raises one stat of another skill, once, when learned.</summary>
public abstract class SiblingRaise(SkillName sibling, StatType stat) : Improvement
{
    /// <summary>The other skill's stat, including this raise.</summary>
    protected float RaisedStat => SkillManager.GetSkillRef(sibling)!.GetOnlySkillLevelStat(stat, 0, Owner)
        + (Owner?.OwnSkills.ContainsKey(SkillData.GetSkillKey()) == true ? 0 : OwnStat(stat));

    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        AddModifierTo(sibling, stat);
    }
}
