namespace Quorvane.Skills;

/// <summary>
/// Adds its stats to the formulas of all skills that share a tag with it, and of all that its owner learns from then on,
/// once more with every refresh.
/// </summary>
public abstract class SameTagFeeder : SkillController
{
    public override void UpdateSkillStat()
    {
        foreach (var skill in SkillManager.GetSameTagSkills(Owner, SkillData.SkillTags))
            Feed(skill.SkillData);
        // Those to come have it already, so that their cards tell it, too.
        foreach (var skill in SkillManager.GetUnknownSkills(Owner))
            Feed(skill);
    }

    private void Feed(SkillData skill)
    {
        if (SkillTypes.Is<Improvement>(skill.SkillKey))
            return;
        foreach (var line in SkillData.Stats)
        {
            // Skills that deal a share of another one's damage have that share in this line, and get a part of it.
            var whole = line.StatType == StatType.Damage_Mult ? skill.GetSkillStat(StatType.Damage_Mult)?.BaseStat ?? 1 : 1;
            Owner.Stats.SetModifierStat(skill.SkillKey, line.StatType, whole * GetSkillStat(line.StatType, true));
        }
    }
}
