namespace Quorvane.Skills;

/// <summary>With luck the first weapon hit of an attack strikes with an element, too.</summary>
public abstract class Enchantment(SkillName echo) : SkillController
{
    private const float PauseBetweenVisuals = 0.05f;

    public override void Hit_PassiveEffect_Once(Character target, DamageInfo damage)
    {
        if (!CheckTriggerChance(damage.isWeaponAttack) || !damage.isWeaponAttack)
            return;
        Strike(target);
        owner.GetSkillController(echo)?.Activate_PassiveEffect();
    }

    protected virtual void Strike(Character target)
    {
        if (target.TryPlayElementalHitVisual(skillData.skillKey, PauseBetweenVisuals))
            ElementalHitVisuals.Play(target, skillData.skillKey);
        target.Damaged(CreateHit(target, GetSkillDamage(), CalcCritical(), true));
    }
}

/// <summary>Whenever the enchantment strikes, some skill of its element cools down sooner.</summary>
public abstract class EnchantmentEcho : SkillController
{
    public override void Activate_PassiveEffect()
    {
        if (SkillManager.GetRandomCoolingSkill(owner, skillData.skillAttribute) is { } skill)
            skill.SetRemainCooltime(skill.remainCooltime - skill.cooltime_origin * GetSkillStat(StatType.Skill_AttackSpeed));
    }
}
