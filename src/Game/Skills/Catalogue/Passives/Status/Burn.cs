/*
 * Fire hits add burn stacks to the target, and a single damage routine on the effect turns them
 * into ticks.
 */
namespace Quorvane;

/// <summary>Fire sets its targets alight; each further hit makes them burn hotter.</summary>
public sealed class Burn : LastingDamage, IBurner
{
    public override void HitPassiveEffectMultiple(Character target, DamageInfo damage)
    {
        if (damage.Attribute == SkillAttribute.Fire)
            BurnTarget(target);
    }

    public void BurnTarget(Character target)
    {
        var stacks = Owns(SkillName.Fire_AttributeDamage) ? 2 : 1;
        if (SetEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_Burn, target, stacks) is not { } effect)
            return;
        // A routine that is already set stays, since a second would tick alongside it.
        effect.Routine ??= DamageOverTime(effect, target, Material_State.Burn);
        Linked<Meteor>()?.ReduceCooldown(target);
    }
}
