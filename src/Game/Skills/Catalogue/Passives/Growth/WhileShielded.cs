namespace Quorvane.Skills;

/// <summary>Gives one stat for as long as its owner has any shield.</summary>
public abstract class WhileShielded(StatType stat) : SkillController
{
    public override void ActivateShieldPassiveEffect(Character target, BigNumber shieldAmount) => ApplySkillStat(Owner, stat);

    public override void RemoveShieldPassiveEffect(Character target) => RemoveSkillStat(Owner);

    public override void UpdateSkillStat()
    {
        if (Owner.Stats.Shields.Count > 0)
            ApplySkillStat(Owner, stat);
    }
}
