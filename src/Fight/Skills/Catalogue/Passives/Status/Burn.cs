namespace Quorvane;

/// <summary>Fire sets its targets alight; each further hit makes them burn hotter.</summary>
public sealed class Burn : LastingDamage, ILandsHit, IAfflicts
{
    public void HitLanded(Character target, DamageInfo hit)
    {
        if (hit.Attribute == SkillAttribute.Fire)
            BurnTarget(target);
    }

    public void BurnTarget(Character target) => Afflict(target, FindSkill<Fire_AttributeDamage>() is not null ? 2 : 1);

    public void Afflict(Character target, int stacks)
    {
        if (SetEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_Burn, target, stacks) is not { } effect)
            return;
        effect.Routine ??= DamageOverTime(effect, target, Material_State.Burn);
        FindSkill<Meteor>()?.ReduceCooldown(target);
    }
}
