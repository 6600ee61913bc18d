namespace Quorvane.Skills;

/// <summary>More of its parent's objects at a time. What that is worth depends on how many there are, so the card tells it.</summary>
public abstract class CountUpgrade : PassiveSubSkill
{
    public override ShownValue[] Told => ParentSkill is null ? base.Told : [base.Told[0] with { Unit = Steps }, .. base.Told[1..]];

    private string Steps
    {
        get
        {
            var (without, with) = CountParents(SkillData.Stats[0].StatType);
            return $" ({without} > {with})";
        }
    }
}
