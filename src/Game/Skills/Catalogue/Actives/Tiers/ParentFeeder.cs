namespace Quorvane.Skills;

/// <summary>
/// Adds some of its stats to the formulas of the skill that it hangs below, once more with every refresh. It may also
/// have a value for which that skill's objects ask.
/// </summary>
public abstract class ParentFeeder(params StatType[] fed) : SkillController
{
    private SkillController? _fedSkill;

    /// <summary>The stat that is the skill's value.</summary>
    protected virtual StatType ValueStat => StatType.None;

    public override float GetSkillValue() => ValueStat == StatType.None ? 0 : GetSkillStat(ValueStat, true);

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
        foreach (var stat in fed)
            Owner.Stats.SetModifierStat(_fedSkill.SkillData.SkillKey, stat, GetSkillStat(stat, true));
        _fedSkill.UpdateSkillStat();
    }
}

/// <summary>Owning it changes what the skill does that it hangs below, whose objects may ask for its value.</summary>
public abstract class SkillSwitch(StatType value = StatType.None) : SkillController
{
    public override float GetSkillValue() => value == StatType.None ? 0 : GetSkillStat(value, true);
}
