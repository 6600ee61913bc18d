namespace Quorvane.Skills;

// What a skill can react to. Each does nothing by default; a fighter's events reach only the skills that override them.
public abstract partial class SkillController
{
    public virtual void Activate_PassiveEffect() { }
    public virtual void Activate_PassiveEffect(Character target) { }
    public virtual void Activate_PassiveEffect(Character target, DamageInfo damageInfo) { }
    public virtual void Activate_PassiveEffect(Vector3 position) { }
    public virtual void Activate_PassiveEffect(SceneObject obj) { }
    public virtual bool GetBoolean_Activate_PassiveEffect() => false;
    public virtual bool GetBoolean_Activate_PassiveEffect(Character character, DamageInfo damageInfo) => false;
    public virtual void RemovePassiveEffect(Character target) { }

    /// <summary>The owner has countered this attacker.</summary>
    public virtual void CounterAttack_PassiveEffect(Character target) { }

    /// <summary>The first hit of an attack on a target.</summary>
    public virtual void Hit_PassiveEffect_Once(Character target, DamageInfo damage) { }

    /// <summary>Every hit.</summary>
    public virtual void Hit_PassiveEffect_Multiple(Character target, DamageInfo damage) { }

    public virtual void Damaged_PassiveEffect_Once(Character target, DamageInfo damage) { }
    public virtual void Damaged_PassiveEffect_Multiple(Character owner, DamageInfo damage) { }
    public virtual void Evade_PassiveEffect_Once(Character target) { }

    /// <summary>Changes the packet of an object before it sets off.</summary>
    public virtual DamageInfo EnhanceAttack_PassiveEffect(Character target, DamageInfo damage) => damage;

    /// <summary>Changes the damage of a whole cast.</summary>
    public virtual BigNumber Add_SkillValue(Character target, BigNumber damage, bool isWeaponAttack) => damage;

    /// <summary>Changes an object that is about to set off.</summary>
    public virtual void EnhancePassiveEffect(Character owner, Skill skillObj, DamageInfo damage) { }

    public virtual void Attack_PassiveEffect(Character owner, Character? target, bool isWeaponAttack) { }
    public virtual void Activate_PassiveSkillWhenStartCasting(SkillData skill) { }
    public virtual void Dead_PassiveEffect(Character attacker, Character target, DamageInfo damageInfo) { }
    public virtual void StageWaveUp_PassiveEffect(Character target) { }
    public virtual void AddSkill_PassiveEffect(Character target) { }
    public virtual void UseUltimate_PassiveEffect(Character target) { }
    public virtual void RemovePassiveEffectAfterAttack(Character target, bool isWeaponAttack) { }
    public virtual void Activate_ShieldPassiveEffect(Character target, BigNumber shieldAmount) { }
    public virtual void Remove_ShieldPassiveEffect(Character target) { }
}
