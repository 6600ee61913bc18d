namespace Quorvane.Skills;

// Events of a fight, told to those of a fighter's skills that answer them.
public sealed partial class SkillManager
{
    public void ActivateHitOwnSkillsOnce(Character attacker, Character target, DamageInfo damage)
    {
        foreach (var skill in Answering(attacker, CombatHook.HitOnce))
            skill.HitPassiveEffectOnce(target, damage);
    }

    public void ActivateHitOwnSkillsMultiple(Character target, DamageInfo damage)
    {
        foreach (var skill in Answering(damage.Attacker, CombatHook.HitMultiple))
            skill.HitPassiveEffectMultiple(target, damage);
    }

    public void ActivateDamagedOwnSkillsOnce(Character owner, DamageInfo damage)
    {
        foreach (var skill in Answering(owner, CombatHook.DamagedOnce))
            skill.DamagedPassiveEffectOnce(owner, damage);
    }

    public void ActivateDamagedOwnSkillsMultiple(Character owner, DamageInfo damage)
    {
        foreach (var skill in Answering(owner, CombatHook.DamagedMultiple))
            skill.DamagedPassiveEffectMultiple(owner, damage);
    }

    public DamageInfo ActivateEnhanceAttackPassiveEffect(Character owner, DamageInfo damage)
    {
        foreach (var skill in Answering(owner, CombatHook.EnhanceAttack))
            damage = skill.EnhanceAttackPassiveEffect(owner, damage);
        return damage;
    }

    public void ActivateEnhancePassiveEffect(Character owner, Skill skillObj, DamageInfo damage)
    {
        foreach (var skill in Answering(owner, CombatHook.EnhanceProjectile))
            skill.EnhancePassiveEffect(owner, skillObj, damage);
    }

    public BigNumber AddSkillValue(Character owner, BigNumber damage, bool isWeaponAttack)
    {
        foreach (var skill in Answering(owner, CombatHook.SkillValue))
            damage = skill.AddSkillValue(owner, damage, isWeaponAttack);
        return damage;
    }

    public void ActivateEvadeOwnSkillsOnce(Character owner, Character attacker)
    {
        foreach (var skill in Answering(owner, CombatHook.Evade))
            skill.EvadePassiveEffectOnce(attacker);
    }

    public void ActivateDeadOwnSkills(Character attacker, Character target, DamageInfo damageInfo)
    {
        foreach (var skill in Answering(attacker, CombatHook.Dead))
            skill.DeadPassiveEffect(attacker, target, damageInfo);
    }

    public void ActivateAttackOwnSkills(Character owner, Character? target, bool isWeaponAttack)
    {
        foreach (var skill in Answering(owner, CombatHook.Attack))
            skill.AttackPassiveEffect(owner, target, isWeaponAttack);
    }

    public void ActivatePassiveSkillWhenStartCasting(Character owner, SkillData cast)
    {
        foreach (var skill in Answering(owner, CombatHook.StartCasting))
            skill.ActivatePassiveSkillWhenStartCasting(cast);
    }

    public void ActivateWaveUpOwnSkills(Character owner)
    {
        foreach (var skill in Answering(owner, CombatHook.WaveUp))
            skill.StageWaveUpPassiveEffect(owner);
    }

    public void ActivateCounterAttackOwnSkills(Character owner, Character target)
    {
        foreach (var skill in Answering(owner, CombatHook.CounterAttack))
            skill.CounterAttackPassiveEffect(target);
    }

    public void ActivateAddSkillOwnSkills(Character owner)
    {
        foreach (var skill in Answering(owner, CombatHook.AddSkill))
            skill.AddSkillPassiveEffect(owner);
    }

    public void ActivateUseUltimateOwnSkills(Character owner)
    {
        foreach (var skill in Answering(owner, CombatHook.UseUltimate))
            skill.UseUltimatePassiveEffect(owner);
    }

    public void ActivateShieldOwnSkills(Character owner, BigNumber shieldAmount)
    {
        foreach (var skill in Answering(owner, CombatHook.ShieldGained))
            skill.ActivateShieldPassiveEffect(owner, shieldAmount);
    }

    public void RemoveShieldOwnSkills(Character owner)
    {
        foreach (var skill in Answering(owner, CombatHook.ShieldLost))
            skill.RemoveShieldPassiveEffect(owner);
    }

    public void RemovePassiveEffectAfterAttack(Character owner, bool isWeaponAttack)
    {
        foreach (var skill in Answering(owner, CombatHook.AfterAttack))
            skill.RemovePassiveEffectAfterAttack(owner, isWeaponAttack);
    }

    private static ReadOnlySpan<SkillController> Answering(Character? owner, CombatHook hook) =>
        owner is null ? default : owner.CombatPassives.Get(owner.OwnSkills, hook);
}
