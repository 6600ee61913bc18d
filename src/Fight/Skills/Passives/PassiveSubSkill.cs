namespace Quorvane.Skills;

/// <summary>A skill whose stats go into the formulas of its parent skill. Every refresh adds them once more.</summary>
/// <param name="addedStats">The stats that do; none for all.</param>
public abstract class PassiveSubSkill(params StatType[] addedStats) : Improvement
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
        if (addedStats.Length == 0)
            AddModifiersTo(OriginSkill.SkillKey);
        foreach (var stat in addedStats)
            AddModifierTo(OriginSkill.SkillKey, stat);
        GetParentSkillController()?.UpdateSkillStat();
    }
}
