namespace Quorvane.Skills;

/// <summary>A skill that only gives its owner stats.</summary>
public abstract class PassiveStatApplier : SkillController
{
    /// <summary>If owned, tells what one more level adds.</summary>
    public override ShownValue[] ShownValues => Level > 0 && Owner?.Stats.SkillLevels.GetValueOrDefault(SkillData.GetSkillKey()) == Level
        ? [.. SkillData.Stats.Select(skillStat => ShownValue.Of(skillStat.StatType, skillStat.IncreaseAt(Level) - skillStat.IncreaseAt(Level - 1)))]
        : base.ShownValues;

    public override void UpdateSkillStat() => ApplySkillStatAll(Owner, forceApply: true);

    /// <summary>Off for monsters: there are hundreds, with no cooldown to count.</summary>
    protected override void Started() => Enabled = SkillData.SkillCategory != SkillCategory.Monster;
}
