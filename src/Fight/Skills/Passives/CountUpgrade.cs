namespace Quorvane.Skills;

/// <summary>More of its parent's objects at a time. What that is worth depends on how many there are, so the card tells it.</summary>
public abstract class CountUpgrade : PassiveSubSkill
{
    public override ShownValue[] Told => ParentSkill is null ? base.Told : [base.Told[0] with { Unit = Steps }, .. base.Told[1..]];

    private string Steps
    {
        get
        {
            var more = (int)GetSkillStat(SkillData.Stats[0].StatType, true);
            var isOwned = Owner?.OwnSkills.ContainsKey(SkillData.Name) == true;
            return $" ({Count(isOwned ? -more : 0)} > {Count(isOwned ? 0 : more)})";
        }
    }

    private int Count(int more) => (Owner?.GetSkillController(SkillData.ParentSkill)?.SkillData ?? ParentSkill!).GetSkillCount(0, Owner, more);
}
