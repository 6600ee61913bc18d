/*
 * Wind hits that pass the trigger roll throw their target up and then shorten a linked Hurricane's
 * cooldown.
 */
namespace Quorvane;

/// <summary>Wind throws its targets up.</summary>
public sealed class Updraft : SkillController
{
    private const float Power = 4;
    private const float CriticalFactor = 1.5f;

    public override void HitPassiveEffectMultiple(Character target, DamageInfo damage)
    {
        if (damage.Attribute != SkillAttribute.Wind || !CheckTriggerChance(damage.IsWeaponAttack))
            return;
        // Without that skill the bonus is 0; a bonus of 0.5 on a critical gives 4 * 1.5 * 1.5 = 9.
        var bonus = Owner.GetSkillController(SkillName.Wind_AttributeDamage)?.GetSkillStat(StatType.None, true) ?? 0;
        target.Airborne(Owner, Power * (1 + bonus) * (damage.CriticalTier > 0 ? CriticalFactor : 1), 1);
        Linked<Hurricane>()?.ReduceCooldown(target);
    }
}
