namespace Quorvane.Skills;

/// <summary>More of its parent's objects at a time. What that is worth depends on how many there are, and on whom they go for, so the card tells it.</summary>
public abstract class CountUpgrade : PassiveSubSkill
{
    public override ShownValue[] Told => ParentSkill is null ? base.Told : [TellSteps(base.Told[0]), .. base.Told[1..]];

    private ShownValue TellSteps(ShownValue more)
    {
        var (without, with) = CountParentObjects(SkillData.Stats[0].StatType);
        var steps = more with { Unit = $" ({without} > {with})" };
        return SkillManager.GetSample(ParentSkill!, 0, Owner) is Caster { IsSharedOut: true } ? steps.ForOthers() : steps;
    }
}
