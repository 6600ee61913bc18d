namespace Quorvane.Skills;

/// <summary>Adds some of its stats to its parent skill's formulas, and adds them again on every refresh.</summary>
public abstract class ParentFeeder(params StatType[] addedStats) : Improvement
{
    private SkillController? _parentController;

    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        _parentController = GetParentSkillController();
        UpdateSkillStat();
    }

    public override void UpdateSkillStat()
    {
        if (_parentController is null)
            return;
        foreach (var stat in addedStats)
            Owner.Stats.SetModifierStat(_parentController.SkillData.SkillKey, stat, GetSkillStat(stat, true));
        _parentController.UpdateSkillStat();
    }
}

/// <summary>Changes how its parent skill behaves; that skill's objects read its value.</summary>
public abstract class SkillSwitch(StatType stat) : Improvement
{
    public float Value => GetSkillStat(stat, true);
}
