namespace Quorvane.Skills;

/// <summary>Grants one stat while its owner is shielded.</summary>
public abstract class WhileShielded(StatType stat) : SkillController, IShielded, IShieldLost
{
    public void Shielded(BigNumber amount) => ApplySkillStat(Owner, stat);

    public void ShieldLost() => RemoveSkillStat(Owner);

    public override void UpdateSkillStat()
    {
        if (Owner.Stats.Shields.Count > 0)
            ApplySkillStat(Owner, stat);
    }
}
