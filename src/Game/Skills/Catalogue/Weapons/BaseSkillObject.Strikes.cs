/*
 * Prepares a strike and delivers its hits. ActivateAttackPassive has to run first, since it fills
 * the damage field that OnHitSuccess hands to each enemy struck afterwards.
 */
namespace Quorvane.Skills;

// What one strike sends out.
public abstract partial class BaseSkillObject
{
    /// <summary>Begins a strike: its packet is made anew, and the hero's skills hear of it.</summary>
    protected virtual void ActivateAttackPassive()
    {
        RefreshState();
        AddAttackRage();
        (owner as Player)?.PlayAttackAnimation(_lastTargetPosition);
        SkillManager.Activate_PassiveSkillWhenStartCasting(owner, skillData);
        SkillManager.Activate_Attack_ownSkills(owner, null, true);
        var strength = SkillManager.Add_SkillValue(owner, Controller.GetSkillDamage(), true);
        // A counter-attack stat of 0.5 makes a strength of 100 into 150.
        if (Use == WeaponObjectUse.CounterAttack)
            strength *= 1 + owner.stats.GetStat(StatType.WeaponCounterAttackDamage).ToFloat();
        SkillManager.Remove_PassiveEffectAfterAttack(owner, true);
        // Strength and critical are settled once here, so all enemies hit before the next strike
        // share the same result.
        damage = new DamageInfo(
            owner, skillData.skillKey, SkillAttribute.None, strength, Controller.CalcCritical(), owner.GetSkillUniqueID(), true, owner.Position,
            true, Use == WeaponObjectUse.CounterAttack ? SkillAttackType.CounterAttack : SkillAttackType.Normal);
        SkillManager.Activate_EnhancePassiveEffect(owner, this, damage);
    }

    /// <summary>Every strike charges the ultimate skill a little.</summary>
    protected void AddAttackRage()
    {
        if (!owner.ultimateController.Exists())
            return;
        // Dividing by the base count splits the charge among strikes: a cooldown of 2, a stat of
        // 0.1 and 2 strikes give 0.1, which an ultimate cooldown of 30 turns into 3.
        var share = skillData.cooltime * owner.stats.GetStat(StatType.Rage_WeaponAdd).ToFloat() / skillData.baseSkillCount;
        owner.AddUltimateGuage(share * owner.ultimateController.skillData.cooltime, false);
    }

    protected void DealDamage(Character enemy)
    {
        OnHitSuccess(enemy);
        PlayHitSound();
    }

    protected override void OnHitSuccess(Character enemy) => enemy.Damaged(damage);
}
