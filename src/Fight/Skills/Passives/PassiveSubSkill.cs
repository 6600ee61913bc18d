namespace Quorvane.Skills;

/// <summary>A skill whose stats go into the formulas of its parent skill. Every refresh adds them once more.</summary>
public abstract class PassiveSubSkill : Improvement
{
    public SkillData? OriginSkill;

    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        OriginSkill = GetParentSkillController()?.SkillData;
        UpdateSkillStat();
    }

    public override void UpdateSkillStat()
    {
        if (OriginSkill is null)
            return;
        AddModifiersTo(OriginSkill.SkillKey);
        GetParentSkillController()?.UpdateSkillStat();
    }
}
