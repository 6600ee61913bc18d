namespace Quorvane.Skills;

// What a skill can react to. Each does nothing by default; a fighter's events reach only the skills that override them.
public abstract partial class SkillController
{
    public virtual void ActivatePassiveEffect() { }
    public virtual void ActivatePassiveEffect(Character target) { }
    public virtual void ActivatePassiveEffect(Character target, DamageInfo damageInfo) { }
    public virtual void ActivatePassiveEffect(Vector3 position) { }
    public virtual void ActivatePassiveEffect(SceneObject obj) { }
    public virtual bool GetBooleanActivatePassiveEffect() => false;
    public virtual bool GetBooleanActivatePassiveEffect(Character character, DamageInfo damageInfo) => false;
    public virtual void RemovePassiveEffect(Character target) { }

    /// <summary>The owner has countered this attacker.</summary>
    public virtual void CounterAttackPassiveEffect(Character target) { }

    /// <summary>The first hit of an attack on a target.</summary>
    public virtual void HitPassiveEffectOnce(Character target, DamageInfo damage) { }

    /// <summary>Every hit.</summary>
    public virtual void HitPassiveEffectMultiple(Character target, DamageInfo damage) { }

    public virtual void DamagedPassiveEffectOnce(Character target, DamageInfo damage) { }
    public virtual void DamagedPassiveEffectMultiple(Character owner, DamageInfo damage) { }
    public virtual void EvadePassiveEffectOnce(Character target) { }

    /// <summary>Changes the packet of an object before it sets off.</summary>
    public virtual DamageInfo EnhanceAttackPassiveEffect(Character target, DamageInfo damage) => damage;

    /// <summary>Changes the damage of a whole cast.</summary>
    public virtual BigNumber AddSkillValue(Character target, BigNumber damage, bool isWeaponAttack) => damage;

    /// <summary>Changes an object that is about to set off.</summary>
    public virtual void EnhancePassiveEffect(Character owner, Skill skillObj, DamageInfo damage) { }

    public virtual void AttackPassiveEffect(Character owner, Character? target, bool isWeaponAttack) { }
    public virtual void ActivatePassiveSkillWhenStartCasting(SkillData skill) { }
    public virtual void DeadPassiveEffect(Character attacker, Character target, DamageInfo damageInfo) { }
    public virtual void StageWaveUpPassiveEffect(Character target) { }
    public virtual void AddSkillPassiveEffect(Character target) { }
    public virtual void UseUltimatePassiveEffect(Character target) { }
    public virtual void RemovePassiveEffectAfterAttack(Character target, bool isWeaponAttack) { }
    public virtual void ActivateShieldPassiveEffect(Character target, BigNumber shieldAmount) { }
    public virtual void RemoveShieldPassiveEffect(Character target) { }
}
