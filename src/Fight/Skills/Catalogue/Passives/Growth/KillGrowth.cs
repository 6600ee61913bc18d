namespace Quorvane.Skills;

/// <summary>Every kill adds to one stat for the rest of the battle, up to the skill's stacks unless it is unlimited.</summary>
public abstract class KillGrowth(StatType stat, bool isLimited = true) : SkillController, IKills
{
    private int _stack;

    public virtual void Killed(Character target, DamageInfo damage)
    {
        if (!isLimited || _stack < (int)GetSkillStat(StatType.Max_SkillStack, true))
            ApplySkillStat(Owner, stat, ++_stack);
    }
}
