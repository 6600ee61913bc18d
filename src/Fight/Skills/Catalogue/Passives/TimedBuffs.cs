namespace Quorvane;

// Temporary buffs that events trigger.

/// <summary>Being hit may raise weapon speed.</summary>
public sealed class AvatarofVengeance : SkillController, ITakesAttack
{
    public void AttackTaken(DamageInfo hit)
    {
        if (CheckTriggerChance() && GrantBuff(SkillEffectName.Buff_AvatarofVengeance, StatType.Weapon_AttackSpeed) is not null)
            UIUseSkillAnimation();
    }
}

public sealed class Composure : SkillController, IUltimateUsed
{
    public void UltimateUsed() => GrantBuff(SkillEffectName.Buff_Composure, StatType.Attack_Mult);
}

public sealed class Passion : SkillController, IUltimateUsed
{
    public void UltimateUsed() => GrantBuff(SkillEffectName.Buff_Passion, StatType.All_AttackSpeed);
}

/// <summary>Lightning casts raise critical chance.</summary>
public sealed class ElectricCharge : SkillController, IEndsAttack
{
    public void AttackEnds(SkillData attack)
    {
        if (attack.SkillAttribute == SkillAttribute.Lightning)
            GrantBuff(SkillEffectName.Buff_ElectricCharge, StatType.CritChance, 1);
    }
}

/// <summary>Crowd-controlling an enemy raises weapon speed.</summary>
public sealed class Sadism : SkillController, ILandsControl
{
    public void ControlLanded(Character target) => GrantBuff(SkillEffectName.Buff_Sadism, StatType.Weapon_AttackSpeed, 1);
}

/// <summary>Kills raise weapon speed.</summary>
public sealed class SoMuchFun : SkillController, IKills
{
    public void Killed(Character target, DamageInfo hit) =>
        GrantBuff(SkillEffectName.Buff_SoMuchFun, StatType.Weapon_AttackSpeed, 1);
}

/// <summary>Heals raise attack.</summary>
public sealed class VitalitySurge : SkillController, IHealed
{
    public void Healed(BigNumber overflow)
    {
        if (GrantBuff(SkillEffectName.Buff_VitalitySurge, StatType.Attack_Mult, 1) is not null)
            UIUseSkillAnimation();
    }
}

/// <summary>Periodically readies all skills and speeds them up for a while.</summary>
public sealed class MagicOverload : SkillController
{
    protected override void FrameStep()
    {
        base.FrameStep();
        if (!IsReady)
            return;
        foreach (var skill in Owner.OwnSkills.Values)
        {
            if (skill.SkillData.SkillCategory == SkillCategory.Normal)
                skill.SetRemainCooltime(0);
        }
        SetCooltime();
        GrantBuff(SkillEffectName.Buff_MagicOverload, StatType.Skill_AttackSpeed);
    }
}
