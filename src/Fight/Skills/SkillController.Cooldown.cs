namespace Quorvane.Skills;

public abstract partial class SkillController
{
    private const float MinTriggerCooldown = 0.5f;
    private const float EliteReductionInterval = 0.5f;

    /// <summary>Seconds until the skill is ready.</summary>
    public float RemainCooltime;

    /// <summary>The whole cooldown that was last started.</summary>
    public float CooltimeOrigin;

    public float RemainChannelingTime;
    public float SkillChannelingTimeOrigin;

    /// <summary>Triggers left before the skill may fire again.</summary>
    public int RemainTriggerCount;

    public int RemainTriggerCountOrigin;

    /// <summary>Repeat attacks rolled with the last cooldown and still to be used.</summary>
    public int RemainDoubleAttackCount { get; private set; }

    private double _nextReductionAt;

    public virtual float GetCooldownDuration() => SkillData.GetSkillCooltime(Level, Owner);

    public virtual bool CheckSkillAvailable(bool exceptChanneling = false) =>
        RemainCooltime <= 0 && RemainTriggerCount < 1 && !Owner.IsDead && (exceptChanneling || RemainChannelingTime <= 0);

    /// <summary>Whether a skill that acts by itself may do so now.</summary>
    protected bool IsReady => Battle?.IsBattleStop() == false && CheckSkillAvailable();

    /// <summary>For skills that fire every few events. If the skill isn't ready, this event only counts towards its next use.</summary>
    protected bool TryTrigger(bool exceptChanneling = false)
    {
        if (CheckSkillAvailable(exceptChanneling))
            return true;
        MinusRemainTriggerCount();
        return false;
    }

    public void SetRemainCooltime(float cooltime) => RemainCooltime = Math.Max(0, cooltime);

    public void SetCooltime()
    {
        RemainCooltime = CooltimeOrigin = GetCooldownDuration();
        RemainTriggerCount = RemainTriggerCountOrigin = SkillData.GetSkillTriggerCount(Level, Owner);
        if (RemainTriggerCount >= 1 && RemainCooltime == 0 && !SkillData.IsChannelingSkill)
            RemainCooltime = CooltimeOrigin = MinTriggerCooldown;
        RemainDoubleAttackCount = GuaranteedRepeats + (CanRepeat && CheckMultiStrike() ? 1 : 0);
    }

    /// <summary>Uses up the remaining repeats and returns their number.</summary>
    protected int ConsumeDoubleAttacks()
    {
        var repeats = RemainDoubleAttackCount;
        RemainDoubleAttackCount = 0;
        return repeats;
    }

    /// <summary>Counts one trigger, but only after the cooldown.</summary>
    public void MinusRemainTriggerCount()
    {
        if (RemainCooltime <= 0 && RemainTriggerCount > 0)
            RemainTriggerCount--;
    }

    /// <summary>Shortens the running cooldown by at most a tenth. Rate-limited for the skill as a whole, and per target and element.</summary>
    public void ReduceCapstoneCooldown(Character target, float reduceCooldownValue, float icd)
    {
        if (RemainCooltime <= 0 || World.Time < _nextReductionAt)
            return;
        var speed = Math.Min(1.5f, 1 + Owner.Stats.GetStat(StatType.Skill_AttackSpeed).ToFloat());
        var reduction = Math.Min(0.1f, speed * reduceCooldownValue);
        if (reduction <= 0 || !target.TryConsumeCapstoneIcd(SkillData.SkillAttribute, target.IsEliteMonster ? EliteReductionInterval : icd))
            return;
        RemainCooltime *= 1 - reduction;
        var maxPerSecond = SkillData.SkillAttribute is SkillAttribute.Ice or SkillAttribute.Dark ? 0.8f : 1;
        _nextReductionAt = World.Time + reduction / maxPerSecond;
    }

    private void CountDown(float seconds)
    {
        if (RemainChannelingTime > 0)
            RemainChannelingTime -= seconds;
        else if (RemainCooltime > 0 && SkillData.SkillCategory != SkillCategory.Ultimate)
            SetRemainCooltime(RemainCooltime - seconds);
    }

    private bool CanRepeat => !SkillData.IsChannelingSkill
        && SkillData.SkillCategory is SkillCategory.Weapon or SkillCategory.Normal && !SkillData.ParentSkill.IsWeaponSkill();

    /// <summary>Guaranteed repeats of each cast.</summary>
    public int GuaranteedRepeats => !CanRepeat ? 0 : (int)GetSkillStat(StatType.All_Skill_DoubleAttack)
        + (int)GetSkillStat(SkillData.SkillCategory == SkillCategory.Weapon ? StatType.Weapon_DoubleAttack : StatType.Skill_DoubleAttack);
}
