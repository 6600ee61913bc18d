namespace Quorvane.Skills;

/// <summary>A skill whose stats simply belong to its owner.</summary>
public abstract class PassiveStatApplier : SkillController
{
    public override void UpdateSkillStat() => ApplySkillStatAll(Owner, forceApply: true);

    /// <summary>Monsters come by the hundred, and theirs have no cooldown to count.</summary>
    protected override void Started() => Enabled = SkillData.SkillCategory != SkillCategory.Monster;
}
