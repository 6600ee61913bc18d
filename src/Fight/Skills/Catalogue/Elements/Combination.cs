namespace Quorvane.Skills;

/// <summary>Joins two elements by adding a hit of its own to those of another skill, or by strengthening that skill.</summary>
public abstract class Combination : SkillController
{
    /// <param name="first">The hit to which this one belongs.</param>
    /// <param name="uniqueId">That of the hits before, if all of them count as one attack.</param>
    protected void HitAgain(Character target, BigNumber strength, DamageInfo? first = null, int? uniqueId = null)
    {
        var hit = CreateHit(target, strength * GetSkillStat(StatType.Damage_Mult, true), CalcCritical(), true);
        hit.UniqueId = uniqueId ?? hit.UniqueId;
        (hit.IsAoeAttack, hit.IsDotAttack) = (first?.IsAoeAttack == true, first?.IsDotAttack == true);
        target.Damaged(hit);
    }

    protected void Raise(SkillName skill, StatType stat) => Owner.Stats.SetModifierStat(skill, stat, GetSkillStat(stat, true));
}

/// <summary>Adds to every hit of the hurricane.</summary>
public abstract class StormCompanion : Combination
{
    public void StrikeAlong(Character target, DamageInfo storm) => HitAgain(target, storm.Damage, storm);
}
