namespace Quorvane.Skills;

/// <summary>Adds its stats to the formulas of all skills that share a tag with it, once more with every refresh.</summary>
public abstract class SameTagFeeder : SkillController
{
    public override void UpdateSkillStat() => AddSameTagSkillModifierStat();
}
