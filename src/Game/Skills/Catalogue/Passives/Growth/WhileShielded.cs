namespace Quorvane.Skills;

/// <summary>Gives one stat for as long as its owner has any shield.</summary>
public abstract class WhileShielded(StatType stat) : SkillController
{
    public override void Activate_ShieldPassiveEffect(Character target, BigNumber shieldAmount) => ApplySkillStat(owner, stat);

    public override void Remove_ShieldPassiveEffect(Character target) => RemoveSkillStat(owner);

    public override void UpdateSkillStat()
    {
        if (owner.stats.shields.Count > 0)
            ApplySkillStat(owner, stat);
    }
}
