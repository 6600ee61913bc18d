namespace Quorvane.Skills;

/// <summary>Adds some of its stats to its parent skill's formulas, and adds them again on every refresh.</summary>
public abstract class ParentFeeder(params StatType[] fedStats) : Improvement
{
    private SkillController? _fedSkill;

    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        _fedSkill = GetParentSkillController();
        UpdateSkillStat();
    }

    public override void UpdateSkillStat()
    {
        if (_fedSkill is null)
            return;
        foreach (var stat in fedStats)
            Owner.Stats.SetModifierStat(_fedSkill.SkillData.SkillKey, stat, GetSkillStat(stat, true));
        _fedSkill.UpdateSkillStat();
    }
}

/// <summary>Changes how its parent skill behaves; that skill's objects read its value.</summary>
public abstract class SkillSwitch(StatType stat) : Improvement
{
    public float Value => GetSkillStat(stat, true);
}
