namespace Quorvane.Skills;

/// <summary>Strengthens all skills of an element.</summary>
public abstract class ElementAttribute(StatType stat) : SkillController
{
    public override void UpdateSkillStat() => ApplySkillStat(Owner, stat);
}
