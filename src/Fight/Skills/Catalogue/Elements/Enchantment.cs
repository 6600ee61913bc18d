namespace Quorvane.Skills;

/// <summary>With luck the first weapon hit of an attack strikes with an element, too.</summary>
public abstract class Enchantment<TEcho> : SkillController, ILandsAttack where TEcho : EnchantmentEcho
{
    private const float PauseBetweenVisuals = 0.05f;

    protected override float SecondsPerRoll => SecondsPerBlow;

    public void AttackLanded(Character target, DamageInfo damage)
    {
        if (!CheckTriggerChance() || !damage.IsWeaponAttack)
            return;
        Strike(target);
        Owned<TEcho>()?.ShortenCooldown();
    }

    protected virtual void Strike(Character target)
    {
        if (target.TryPlayElementalHitVisual(SkillData.SkillKey, PauseBetweenVisuals))
            ElementalHitVisuals.Play(target, SkillData.SkillKey);
        target.Damaged(CreateHit(target, GetSkillDamage(), CalcCritical(), true));
    }
}

/// <summary>Whenever the enchantment strikes, some skill of its element cools down sooner.</summary>
public abstract class EnchantmentEcho : SkillController
{
    public override ShownValue[] Told => [ShownValue.Share(Cut)];

    /// <summary>Of the whole cooldown. All that quickens skills counts.</summary>
    private float Cut => GetSkillStat(StatType.Skill_AttackSpeed);

    public void ShortenCooldown()
    {
        if (SkillManager.GetRandomCoolingSkill(Owner, SkillData.SkillAttribute) is { } skill)
            skill.SetRemainCooltime(skill.RemainCooltime - skill.CooltimeOrigin * Cut);
    }
}
