namespace Quorvane.Skills;

/// <summary>Adds objects to its parent skill. Their worth depends on how many there are and whom they target, so the card shows both.</summary>
public abstract class CountUpgrade : PassiveSubSkill
{
    public override ShownValue[] Told => ParentSkill is null ? base.Told : [TellSteps(base.Told[0]), .. base.Told[1..]];

    private ShownValue TellSteps(ShownValue more)
    {
        var (without, with) = CountParentObjects(SkillData.Stats[0].StatType);
        var steps = more with { Unit = $" ({without} > {with})" };
        return SkillManager.GetSample(ParentSkill!, 0, Owner) is Caster { SpreadsOverTargets: true } ? steps.ForOthers() : steps;
    }
}
