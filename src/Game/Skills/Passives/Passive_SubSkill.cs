namespace Quorvane.Skills;

/// <summary>A skill whose stats go into the formulas of its parent skill. Every refresh adds them once more.</summary>
public abstract class Passive_SubSkill : SkillController
{
    public SkillData? originSkill;

    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        originSkill = GetParentSkillController()?.skillData;
        UpdateSkillStat();
    }

    public override void UpdateSkillStat()
    {
        if (originSkill is null)
            return;
        AddModifiersTo(originSkill.skillKey);
        GetParentSkillController()?.UpdateSkillStat();
    }
}
