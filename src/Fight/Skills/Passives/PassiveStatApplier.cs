namespace Quorvane.Skills;

/// <summary>A skill whose stats simply belong to its owner.</summary>
public abstract class PassiveStatApplier : SkillController
{
    /// <summary>Who has it reads what one more step adds.</summary>
    public override ShownValue[] Told => Level > 0 && Owner?.Stats.SkillLevels.GetValueOrDefault(SkillData.Name) == Level
        ? [.. SkillData.Stats.Select(line => ShownValue.Of(line.StatType, line.IncreaseAt(Level) - line.IncreaseAt(Level - 1)))]
        : base.Told;

    public override void UpdateSkillStat() => ApplySkillStatAll(Owner, forceApply: true);

    /// <summary>Monsters come by the hundred, and theirs have no cooldown to count.</summary>
    protected override void Started() => Enabled = SkillData.SkillCategory != SkillCategory.Monster;
}
