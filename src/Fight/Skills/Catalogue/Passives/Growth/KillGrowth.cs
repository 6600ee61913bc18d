namespace Quorvane.Skills;

/// <summary>Each kill raises one stat for the rest of the battle, up to the stack limit.</summary>
public abstract class KillGrowth(StatType stat) : SkillController, IKills
{
    private int _stack;

    public virtual void Killed(Character target, DamageInfo hit)
    {
        if (_stack < (int)OwnStat(StatType.Max_SkillStack))
            ApplySkillStat(Owner, stat, ++_stack);
    }
}
