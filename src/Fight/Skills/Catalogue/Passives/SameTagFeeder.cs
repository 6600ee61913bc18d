namespace Quorvane.Skills;

/// <summary>Adds its stats to the formulas of all owned skills that share a tag, and of all skills learned later. Each refresh adds them again.</summary>
public abstract class SameTagFeeder : SkillController
{
    public override void UpdateSkillStat()
    {
        foreach (var skill in SkillManager.GetSameTagSkills(Owner, SkillData.SkillTags))
            AddStatsTo(skill.SkillData);
        // Skills not learned yet get it now, so that their cards show it.
        foreach (var skill in SkillManager.GetUnknownSkills(Owner))
            AddStatsTo(skill);
    }

    private void AddStatsTo(SkillData skill)
    {
        if (SkillTypes.Is<Improvement>(skill.SkillKey))
            return;
        foreach (var skillStat in SkillData.Stats)
        {
            // In skills that deal a share of another's damage, this stat is that share and grows in proportion.
            var baseValue = skillStat.StatType == StatType.Damage_Mult ? skill.GetSkillStat(StatType.Damage_Mult)?.BaseStat ?? 1 : 1;
            Owner.Stats.SetModifierStat(skill.SkillKey, skillStat.StatType, baseValue * OwnStat(skillStat.StatType));
        }
    }
}
