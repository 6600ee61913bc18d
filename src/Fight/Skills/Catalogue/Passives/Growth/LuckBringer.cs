namespace Quorvane.Skills;

/// <summary>Gives its owner lucky coins when learned.</summary>
public abstract class LuckBringer : SkillController
{
    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        (owner as Player)?.AddLuckyCoin((int)(skill.GetSkillStat(StatType.None)?.BaseStat ?? 0));
    }
}
