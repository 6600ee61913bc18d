namespace Quorvane.Skills;

/// <summary>Adds hits of its own to those of another skill.</summary>
public abstract class ExtraHitSkill : SkillController
{
    /// <param name="uniqueId">The id of earlier hits, if all count as one attack.</param>
    protected void HitAgain(Character target, BigNumber damage, DamageInfo? originalHit = null, int? uniqueId = null)
    {
        var hit = CreateHit(target, damage * OwnStat(StatType.Damage_Mult), CalcCritical(), true);
        hit.UniqueId = uniqueId ?? hit.UniqueId;
        (hit.IsAoeAttack, hit.IsDotAttack) = (originalHit?.IsAoeAttack == true, originalHit?.IsDotAttack == true);
        target.Damaged(hit);
    }
}

/// <summary>Adds a hit to each hurricane hit.</summary>
public abstract class HurricaneCompanion : ExtraHitSkill
{
    public void AddHit(Character target, DamageInfo hurricaneHit) => HitAgain(target, hurricaneHit.Damage, hurricaneHit);
}
