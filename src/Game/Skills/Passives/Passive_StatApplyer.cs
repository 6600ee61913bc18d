namespace Quorvane.Skills;

/// <summary>A skill whose stats simply belong to its owner.</summary>
public abstract class Passive_StatApplyer : SkillController
{
    public override void UpdateSkillStat() => ApplySkillStat_All(owner, forceApply: true);
}
