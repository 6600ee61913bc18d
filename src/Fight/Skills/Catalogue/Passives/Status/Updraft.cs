namespace Quorvane;

/// <summary>Wind's own effect: it may toss enemies up.</summary>
public sealed class Updraft : SkillController, ILandsHit
{
    public const float Power = 4;
    private const float CriticalFactor = 1.5f;

    public void HitLanded(Character target, DamageInfo hit)
    {
        if (hit.Attribute != SkillAttribute.Wind || !CheckTriggerChance())
            return;
        var bonus = FindSkill<Wind_AttributeDamage>()?.OwnStat(StatType.None) ?? 0;
        target.Airborne(Owner, Power * (1 + bonus) * (hit.CriticalTier > 0 ? CriticalFactor : 1), 1);
        FindSkill<Hurricane>()?.ReduceCooldown(target);
    }
}
