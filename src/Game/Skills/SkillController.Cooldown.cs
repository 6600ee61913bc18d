namespace Quorvane.Skills;

public abstract partial class SkillController
{
    private const float ShortestTriggerCooltime = 0.5f;
    private const float EliteContributionPause = 0.5f;

    /// <summary>Seconds until the skill is ready.</summary>
    public float remainCooltime;

    /// <summary>The whole cooldown that was last started.</summary>
    public float cooltime_origin;

    public float remainChannelingTime;
    public float skillChannelingTime_origin;

    /// <summary>Charges to spend before the skill may fire again.</summary>
    public int remainTriggerCount;

    public int remainTriggerCount_origin;

    /// <summary>Casts still owed that start no cooldown.</summary>
    public int remainDoubleAttackCount;

    private double _nextContributionAt;

    public virtual float GetCooldownDuration() => skillData.GetSkillCooltime(level, owner);

    public virtual bool CheckSkillAvailable(bool exceptChanneling = false) =>
        remainCooltime <= 0 && remainTriggerCount < 1 && !owner.isDead && (exceptChanneling || remainChannelingTime <= 0);

    /// <summary>Whether a skill that acts by itself may do so now.</summary>
    protected bool IsReady => Battle?.IsBattleStop() == false && CheckSkillAvailable();

    /// <summary>For skills that answer every few events: one that comes too early spends one of the charges.</summary>
    protected bool IsReadyOrCounts(bool exceptChanneling = false)
    {
        if (CheckSkillAvailable(exceptChanneling))
            return true;
        MinusRemainTriggerCount();
        return false;
    }

    public void SetRemainCooltime(float cooltime) => remainCooltime = Math.Max(0, cooltime);

    public void SetCooltime()
    {
        if (skillData.skillCategory != SkillCategory.Weapon && remainDoubleAttackCount >= 1)
            return;
        remainCooltime = cooltime_origin = GetCooldownDuration();
        remainTriggerCount = remainTriggerCount_origin = skillData.GetSkillTriggerCount(level, owner);
        if (remainTriggerCount >= 1 && remainCooltime == 0 && !skillData.isChannelingSkill)
            remainCooltime = cooltime_origin = ShortestTriggerCooltime;
        if (!skillData.isChannelingSkill)
            remainDoubleAttackCount = RollDoubleAttacks();
    }

    /// <summary>Spends one charge once the cooldown has run out.</summary>
    public void MinusRemainTriggerCount()
    {
        if (remainCooltime <= 0 && remainTriggerCount > 0)
            remainTriggerCount--;
    }

    /// <summary>
    /// Hits shorten the running cooldown by a tenth at most, each target feeding one element only now and then.
    /// </summary>
    public void ReduceCapstoneCooldown(Character target, float reduceCooldownValue, float icd)
    {
        if (remainCooltime <= 0 || World.Time < _nextContributionAt)
            return;
        var speed = Math.Min(1.5f, 1 + owner.stats.GetStat(StatType.Skill_AttackSpeed).ToFloat());
        var share = Math.Min(0.1f, speed * reduceCooldownValue);
        if (share <= 0 || !target.TryConsumeCapstoneICD(skillData.skillAttribute, target.IsEliteMonster ? EliteContributionPause : icd))
            return;
        remainCooltime *= 1 - share;
        var mostPerSecond = skillData.skillAttribute is SkillAttribute.Ice or SkillAttribute.Dark ? 0.8f : 1;
        _nextContributionAt = World.Time + share / mostPerSecond;
    }

    private void CountDown(float seconds)
    {
        if (remainChannelingTime > 0)
            remainChannelingTime -= seconds;
        else if (remainCooltime > 0 && skillData.skillCategory != SkillCategory.Ultimate)
            SetRemainCooltime(remainCooltime - seconds);
    }

    private int RollDoubleAttacks()
    {
        if (skillData.skillCategory is not (SkillCategory.Weapon or SkillCategory.Normal) || skillData.parentSkill.IsWeaponSkill())
            return 0;
        var own = skillData.skillCategory == SkillCategory.Weapon ? StatType.Weapon_DoubleAttack : StatType.Skill_DoubleAttack;
        return (CheckMultiStrike() ? 1 : 0) + (int)GetSkillStat(StatType.All_Skill_DoubleAttack) + (int)GetSkillStat(own);
    }
}
