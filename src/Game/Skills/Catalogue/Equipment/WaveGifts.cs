/*
 * Answers waves, shields, damage taken and the ultimate with buffs, heals and shields. Most
 * classes override one hook and pass the work to a helper of their base. Only EQ_WaveAttackUp
 * keeps a state of its own here, the number of its stacks.
 */
namespace Quorvane;

// What answers new waves, shields and the great blow.

public sealed class EQ_WaveSkillSpeed_Duration : PassiveSubSkill;
public sealed class EQ_WaveWeaponSpeed_Duration : PassiveSubSkill;

/// <summary>
/// Follows the owner's hit points rather than the wave: at 75 of 100 the stats are applied 25
/// times, and the number falls again when he is healed.
/// </summary>
public sealed class EQ_WaveAttackUp_Berserk : StrengthOfWounds;

/// <summary>
/// The stat is applied when a shield is gained and withdrawn through the hook for a removed shield.
/// </summary>
public sealed class EQ_HitShield_AttackUp() : WhileShielded(StatType.Attack_Mult);
public sealed class EQ_WaveShield_ReduceDamage() : WhileShielded(StatType.DamageReduction);

/// <summary>Every new wave makes stronger.</summary>
public sealed class EQ_WaveAttackUp : SkillController
{
    /// <summary>
    /// Nothing in this class lowers it, so the stacks last as long as this controller.
    /// </summary>
    private int _currentStack;

    public override void StageWaveUpPassiveEffect(Character target)
    {
        // Hands over the new total, not the step. With a limit of 3 the first three waves apply 1,
        // 2 and 3, and later ones change nothing; a fractional limit is cut down.
        if (_currentStack < (int)GetSkillStat(StatType.Max_SkillStack, true))
            ApplySkillStat(Owner, StatType.Attack_Mult, ++_currentStack);
    }
}

public sealed class EQ_WaveHeal : SkillController
{
    public override void StageWaveUpPassiveEffect(Character target) => HealOwner();
}

/// <summary>Gives lost hit points back, little by little.</summary>
public sealed class EQ_WaveHeal_Recover : SteadyHeal
{
    /// <summary>
    /// Heals a share of what is missing, not of the maximum: at 60 of 100 hit points a rate of 0.1
    /// gives 4, and the amounts shrink as full health nears.
    /// </summary>
    protected override void HealOnce() =>
        Owner.Heal((Owner.Stats.GetStat(StatType.Hp) - Owner.Stats.CurrentHp) * GetSkillStat(StatType.MaxHp_Recovery, true), true);
}

public sealed class EQ_WaveSkillSpeed : SkillController
{
    public override void StageWaveUpPassiveEffect(Character target) => GrantBuff(SkillEffectName.Buff_EQ_WaveSkillSpeed, StatType.Skill_AttackSpeed);
}

public sealed class EQ_WaveWeaponSpeed : SkillController
{
    public override void StageWaveUpPassiveEffect(Character target) => GrantBuff(SkillEffectName.Buff_EQ_WaveWeaponSpeed, StatType.Weapon_AttackSpeed);
}

public sealed class EQ_WaveShield : SkillController
{
    public override void StageWaveUpPassiveEffect(Character target) => RenewShield(GetSkillDuration());
}

/// <summary>Any shield heals the one behind it.</summary>
public sealed class EQ_WaveShield_Heal : SteadyHeal
{
    protected override float Interval => 1;

    protected override void HealOnce()
    {
        // The shield is looked up at each heal, so healing pauses without one and resumes with the
        // next.
        if (Owner.Stats.TotalShield > 0)
            HealOwner();
    }
}

public sealed class EQ_HitShield : SkillController
{
    public override void DamagedPassiveEffectOnce(Character target, DamageInfo damage)
    {
        // Unlike the shield of a new wave, this one is asked for as capped, as it can be renewed
        // by hit after hit.
        if (CheckTriggerChance())
            RenewShield(GetSkillDuration(), isCapped: true);
    }
}

public sealed class EQ_UltimateAttackBuff : SkillController
{
    public override void UseUltimatePassiveEffect(Character target) => GrantAll(SkillEffectName.Buff_SoMuchFun);
}

public sealed class EQ_UltimateDefenceBuff : SkillController
{
    public override void UseUltimatePassiveEffect(Character target)
    {
        RenewShield(GetSkillDuration());
        GrantBuff(SkillEffectName.Buff_SoMuchFun, StatType.Defence_Mult);
    }
}
