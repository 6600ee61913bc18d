namespace Quorvane.Skills;

/// <summary>Strengthens all skills of an element.</summary>
public abstract class ElementAttribute(StatType stat) : SkillController
{
    /// <summary>Its other stats are shares, too.</summary>
    public override ShownValue[] ShownValues => [.. SkillData.Stats.Select(skillStat => ShownValue.Share(OwnStat(skillStat.StatType)))];

    public override void UpdateSkillStat() => ApplySkillStat(Owner, stat);
}
