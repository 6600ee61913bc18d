namespace Quorvane;

// What answers new waves, shields and the great blow.

public sealed class EQ_WaveSkillSpeed_Duration : Passive_SubSkill;
public sealed class EQ_WaveWeaponSpeed_Duration : Passive_SubSkill;

public sealed class EQ_WaveAttackUp_Berserk : StrengthOfWounds;

public sealed class EQ_HitShield_AttackUp() : WhileShielded(StatType.Attack_Mult);
public sealed class EQ_WaveShield_ReduceDamage() : WhileShielded(StatType.DamageReduction);

/// <summary>Every new wave makes stronger.</summary>
public sealed class EQ_WaveAttackUp : SkillController
{
    private int currentStack;

    public override void StageWaveUp_PassiveEffect(Character target)
    {
        if (currentStack < (int)GetSkillStat(StatType.Max_SkillStack, true))
            ApplySkillStat(owner, StatType.Attack_Mult, ++currentStack);
    }
}

public sealed class EQ_WaveHeal : SkillController
{
    public override void StageWaveUp_PassiveEffect(Character target) => HealOwner();
}

/// <summary>Gives lost hit points back, little by little.</summary>
public sealed class EQ_WaveHeal_Recover : SteadyHeal
{
    protected override void HealOnce() =>
        owner.Heal((owner.stats.GetStat(StatType.Hp) - owner.stats.currentHP) * GetSkillStat(StatType.MaxHp_Recovery, true), true);
}

public sealed class EQ_WaveSkillSpeed : SkillController
{
    public override void StageWaveUp_PassiveEffect(Character target) => GrantBuff(SkillEffectName.Buff_EQ_WaveSkillSpeed, StatType.Skill_AttackSpeed);
}

public sealed class EQ_WaveWeaponSpeed : SkillController
{
    public override void StageWaveUp_PassiveEffect(Character target) => GrantBuff(SkillEffectName.Buff_EQ_WaveWeaponSpeed, StatType.Weapon_AttackSpeed);
}

public sealed class EQ_WaveShield : SkillController
{
    public override void StageWaveUp_PassiveEffect(Character target) => RenewShield(GetSkillDuration());
}

/// <summary>Any shield heals the one behind it.</summary>
public sealed class EQ_WaveShield_Heal : SteadyHeal
{
    protected override float Interval => 1;

    protected override void HealOnce()
    {
        if (owner.stats.totalShield > 0)
            HealOwner();
    }
}

public sealed class EQ_HitShield : SkillController
{
    public override void Damaged_PassiveEffect_Once(Character target, DamageInfo damage)
    {
        if (CheckTriggerChance())
            RenewShield(GetSkillDuration(), isCapped: true);
    }
}

public sealed class EQ_UltimateAttackBuff : SkillController
{
    public override void UseUltimate_PassiveEffect(Character target) => GrantAll(SkillEffectName.Buff_SoMuchFun);
}

public sealed class EQ_UltimateDefenceBuff : SkillController
{
    public override void UseUltimate_PassiveEffect(Character target)
    {
        RenewShield(GetSkillDuration());
        GrantBuff(SkillEffectName.Buff_SoMuchFun, StatType.Defence_Mult);
    }
}
