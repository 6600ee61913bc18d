namespace Quorvane.Skills;

/// <summary>Adds objects to its parent skill. Their worth depends on how many there are and whom they target, so the card shows both.</summary>
public abstract class CountUpgrade : PassiveSubSkill
{
    public override ShownValue[] ShownValues => ParentSkill is null ? base.ShownValues : [AppendCounts(base.ShownValues[0]), .. base.ShownValues[1..]];

    private ShownValue AppendCounts(ShownValue increase)
    {
        var (without, with) = CountParentObjects(SkillData.Stats[0].StatType);
        var shownCounts = increase with { Unit = $" ({without} > {with})" };
        return with > without && SkillManager.GetSample(ParentSkill!, 0, Owner) is Caster { SpreadsOverTargets: true }
            ? shownCounts.ForOthers() : shownCounts;
    }
}
