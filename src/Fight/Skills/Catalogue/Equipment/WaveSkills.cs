namespace Quorvane;

// Skills for new waves, shields and the ultimate.

public sealed class EQ_WaveSkillSpeed_Duration : PassiveSubSkill;
public sealed class EQ_WaveWeaponSpeed_Duration : PassiveSubSkill;

public sealed class EQ_WaveAttackUp_Berserk : StatsPerLostHealth;

public sealed class EQ_HitShield_AttackUp() : WhileShielded(StatType.Attack_Mult);
public sealed class EQ_WaveShield_ReduceDamage() : WhileShielded(StatType.DamageReduction);

/// <summary>Each cleared wave raises attack.</summary>
public sealed class EQ_WaveAttackUp : SkillController, IWaveCleared
{
    private int _currentStack;

    public void WaveCleared()
    {
        if (_currentStack < (int)OwnStat(StatType.Max_SkillStack))
            ApplySkillStat(Owner, StatType.Attack_Mult, ++_currentStack);
    }
}

public sealed class EQ_WaveHeal : SkillController, IWaveCleared
{
    public void WaveCleared() => HealOwner();
}

/// <summary>Gradually restores lost hit points.</summary>
public sealed class EQ_WaveHeal_Recover : SteadyHeal
{
    protected override void HealOnce() =>
        Owner.Heal(Owner.Stats.LostHp * OwnStat(StatType.MaxHp_Recovery), true);
}

public sealed class EQ_WaveSkillSpeed : SkillController, IWaveCleared
{
    public void WaveCleared() => GrantBuff(SkillEffectName.Buff_EQ_WaveSkillSpeed, StatType.Skill_AttackSpeed);
}

public sealed class EQ_WaveWeaponSpeed : SkillController, IWaveCleared
{
    public void WaveCleared() => GrantBuff(SkillEffectName.Buff_EQ_WaveWeaponSpeed, StatType.Weapon_AttackSpeed);
}

public sealed class EQ_WaveShield : SkillController, IWaveCleared
{
    public override ShownValue[] ShownValues => [ValueOf(StatType.MaxHp_Ratio), ShownValue.Seconds(GetSkillDuration())];

    public void WaveCleared() => RenewShield(GetSkillDuration());
}

/// <summary>Heals its owner while shielded.</summary>
public sealed class EQ_WaveShield_Heal : SteadyHeal
{
    protected override float Interval => 1;

    protected override void HealOnce()
    {
        if (Owner.Stats.TotalShield > 0)
            HealOwner();
    }
}

public sealed class EQ_HitShield : SkillController, ITakesAttack
{
    public override ShownValue[] ShownValues => [ValueOf(StatType.MaxHp_Ratio), ValueOf(StatType.TriggerChance), ShownValue.Seconds(GetSkillDuration())];

    public void AttackTaken(DamageInfo hit)
    {
        if (CheckTriggerChance())
            RenewShield(GetSkillDuration(), isCapped: true);
    }
}

public sealed class EQ_UltimateAttackBuff : SkillController, IUltimateUsed
{
    public void UltimateUsed() => GrantAllStats(SkillEffectName.Buff_SoMuchFun);
}

public sealed class EQ_UltimateDefenceBuff : SkillController, IUltimateUsed
{
    public void UltimateUsed()
    {
        RenewShield(GetSkillDuration());
        GrantBuff(SkillEffectName.Buff_SoMuchFun, StatType.Defence_Mult);
    }
}
