namespace Quorvane.Skills;

// How skills change the damage their owner deals.

/// <summary>Adds to the damage that a target takes; all such bonuses are summed.</summary>
public interface IRaisesDamage
{
    float DamageBonusAgainst(Character target, DamageInfo hit);
}

/// <summary>A separate factor on the damage.</summary>
public interface IMultipliesDamage
{
    float FactorAgainst(Character target, DamageInfo hit);
}

/// <summary>Raises the damage of critical hits.</summary>
public interface IRaisesCriticals
{
    float CriticalDamageBonus(DamageInfo hit);
}

/// <summary>Raises the damage that its owner's targets take, by its stat times a weight per target.</summary>
public abstract class DamageRaise(Func<Character, float> weightOf) : SkillController, IRaisesDamage
{
    public virtual float DamageBonusAgainst(Character target, DamageInfo hit) =>
        weightOf(target) is var weight and not 0 ? weight * OwnStat(StatType.TakenDamage) : 0;
}

/// <summary>Strengthens its owner's hits on targets above or below a share of their hit points.</summary>
public abstract class DamageFactor(float healthShare, Func<BigNumber, BigNumber, bool> isAffected) : SkillController, IMultipliesDamage
{
    public override ShownValue[] ShownValues => [ValueOf(StatType.Damage_Mult), ShownValue.Share(healthShare)];

    public float FactorAgainst(Character target, DamageInfo hit) =>
        isAffected(target.Stats.CurrentHp, target.Stats.GetStat(StatType.Hp) * healthShare) ? 1 + OwnStat(StatType.Damage_Mult) : 1;
}
