namespace Quorvane.Skills;

/// <summary>A skill whose stats simply belong to its owner.</summary>
public abstract class PassiveStatApplier : SkillController
{
    public override void UpdateSkillStat() => ApplySkillStatAll(Owner, forceApply: true);
}
