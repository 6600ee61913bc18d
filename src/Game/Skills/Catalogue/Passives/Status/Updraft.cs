namespace Quorvane;

/// <summary>Wind throws its targets up.</summary>
public sealed class Updraft : SkillController
{
    private const float Power = 4;
    private const float CriticalFactor = 1.5f;

    public override void Hit_PassiveEffect_Multiple(Character target, DamageInfo damage)
    {
        if (damage.attribute != SkillAttribute.Wind || !CheckTriggerChance(damage.isWeaponAttack))
            return;
        var bonus = owner.GetSkillController(SkillName.Wind_AttributeDamage)?.GetSkillStat(StatType.None, true) ?? 0;
        target.Airborne(owner, Power * (1 + bonus) * (damage.criticalTier > 0 ? CriticalFactor : 1), 1);
        Linked<Hurricane>()?.ReduceCooldown(target);
    }
}
