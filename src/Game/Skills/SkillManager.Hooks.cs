namespace Quorvane.Skills;

// Events of a fight, told to those of a fighter's skills that answer them.
public sealed partial class SkillManager
{
    public void Activate_Hit_ownSkills_Once(Character attacker, Character target, DamageInfo damage)
    {
        foreach (var skill in Answering(attacker, CombatHook.HitOnce))
            skill.Hit_PassiveEffect_Once(target, damage);
    }

    public void Activate_Hit_ownSkills_Multiple(Character target, DamageInfo damage)
    {
        foreach (var skill in Answering(damage.attacker, CombatHook.HitMultiple))
            skill.Hit_PassiveEffect_Multiple(target, damage);
    }

    public void Activate_Damaged_ownSkills_Once(Character owner, DamageInfo damage)
    {
        foreach (var skill in Answering(owner, CombatHook.DamagedOnce))
            skill.Damaged_PassiveEffect_Once(owner, damage);
    }

    public void Activate_Damaged_ownSkills_Multiple(Character owner, DamageInfo damage)
    {
        foreach (var skill in Answering(owner, CombatHook.DamagedMultiple))
            skill.Damaged_PassiveEffect_Multiple(owner, damage);
    }

    public DamageInfo Activate_EnhanceAttack_PassiveEffect(Character owner, DamageInfo damage)
    {
        foreach (var skill in Answering(owner, CombatHook.EnhanceAttack))
            damage = skill.EnhanceAttack_PassiveEffect(owner, damage);
        return damage;
    }

    public void Activate_EnhancePassiveEffect(Character owner, Skill skillObj, DamageInfo damage)
    {
        foreach (var skill in Answering(owner, CombatHook.EnhanceProjectile))
            skill.EnhancePassiveEffect(owner, skillObj, damage);
    }

    public BigNumber Add_SkillValue(Character owner, BigNumber damage, bool isWeaponAttack)
    {
        foreach (var skill in Answering(owner, CombatHook.SkillValue))
            damage = skill.Add_SkillValue(owner, damage, isWeaponAttack);
        return damage;
    }

    public void Activate_Evade_ownSkills_Once(Character owner, Character attacker)
    {
        foreach (var skill in Answering(owner, CombatHook.Evade))
            skill.Evade_PassiveEffect_Once(attacker);
    }

    public void Activate_Dead_ownSkills(Character attacker, Character target, DamageInfo damageInfo)
    {
        foreach (var skill in Answering(attacker, CombatHook.Dead))
            skill.Dead_PassiveEffect(attacker, target, damageInfo);
    }

    public void Activate_Attack_ownSkills(Character owner, Character? target, bool isWeaponAttack)
    {
        foreach (var skill in Answering(owner, CombatHook.Attack))
            skill.Attack_PassiveEffect(owner, target, isWeaponAttack);
    }

    public void Activate_PassiveSkillWhenStartCasting(Character owner, SkillData cast)
    {
        foreach (var skill in Answering(owner, CombatHook.StartCasting))
            skill.Activate_PassiveSkillWhenStartCasting(cast);
    }

    public void Activate_WaveUp_ownSkills(Character owner)
    {
        foreach (var skill in Answering(owner, CombatHook.WaveUp))
            skill.StageWaveUp_PassiveEffect(owner);
    }

    public void Activate_CounterAttack_ownSkills(Character owner, Character target)
    {
        foreach (var skill in Answering(owner, CombatHook.CounterAttack))
            skill.CounterAttack_PassiveEffect(target);
    }

    public void Activate_AddSkill_ownSkills(Character owner)
    {
        foreach (var skill in Answering(owner, CombatHook.AddSkill))
            skill.AddSkill_PassiveEffect(owner);
    }

    public void Activate_UseUltimate_ownSkills(Character owner)
    {
        foreach (var skill in Answering(owner, CombatHook.UseUltimate))
            skill.UseUltimate_PassiveEffect(owner);
    }

    public void Activate_Shield_ownSkills(Character owner, BigNumber shieldAmount)
    {
        foreach (var skill in Answering(owner, CombatHook.ShieldGained))
            skill.Activate_ShieldPassiveEffect(owner, shieldAmount);
    }

    public void Remove_Shield_ownSkills(Character owner)
    {
        foreach (var skill in Answering(owner, CombatHook.ShieldLost))
            skill.Remove_ShieldPassiveEffect(owner);
    }

    public void Remove_PassiveEffectAfterAttack(Character owner, bool isWeaponAttack)
    {
        foreach (var skill in Answering(owner, CombatHook.AfterAttack))
            skill.RemovePassiveEffectAfterAttack(owner, isWeaponAttack);
    }

    private static ReadOnlySpan<SkillController> Answering(Character? owner, CombatHook hook) =>
        owner is null ? default : owner.CombatPassives.Get(owner.ownSkills, hook);
}
