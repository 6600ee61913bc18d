namespace Quorvane.Skills;

/// <summary>A weapon attack's first hit on a target has a chance to add an elemental hit.</summary>
public abstract class Enchantment<TEcho> : SkillController, ILandsAttack where TEcho : EnchantmentEcho
{
    private const float PauseBetweenVisuals = 0.05f;

    protected override float SecondsPerRoll => SecondsPerAttack;

    public void AttackLanded(Character target, DamageInfo hit)
    {
        if (!CheckTriggerChance() || !hit.IsWeaponAttack)
            return;
        Strike(target);
        FindSkill<TEcho>()?.ShortenCooldown();
    }

    protected virtual void Strike(Character target)
    {
        if (target.TryPlayElementalHitVisual(SkillData.SkillKey, PauseBetweenVisuals))
            ElementalHitVisuals.Play(target, SkillData.SkillKey);
        target.Damaged(CreateHit(target, GetSkillDamage(), CalcCritical(), true));
    }
}

/// <summary>Each enchantment hit shortens the cooldown of a random skill of its element.</summary>
public abstract class EnchantmentEcho : SkillController
{
    public override ShownValue[] ShownValues => [ShownValue.Share(CooldownCut)];

    /// <summary>Share of the full cooldown; its owner's skill speed bonuses raise it.</summary>
    private float CooldownCut => GetSkillStat(StatType.Skill_AttackSpeed);

    public void ShortenCooldown()
    {
        if (SkillManager.GetRandomCoolingSkill(Owner, SkillData.SkillAttribute) is { } skill)
            skill.SetRemainCooltime(skill.RemainCooltime - skill.CooltimeOrigin * CooldownCut);
    }
}
