namespace Quorvane.Skills;

// What a fighter's skills make of each of his hits.

/// <summary>Adds to the damage that a target takes; the raises of all skills add up.</summary>
public interface IRaisesDamage
{
    float RaiseAgainst(Character target, DamageInfo hit);
}

/// <summary>Multiplies the damage by itself.</summary>
public interface IMultipliesDamage
{
    float FactorAgainst(Character target, DamageInfo hit);
}

/// <summary>Adds to what a critical hit is worth.</summary>
public interface IRaisesCriticals
{
    float RaiseCritical(DamageInfo hit);
}

/// <summary>Raises the damage that its owner's targets take, by its stat times what the target is worth.</summary>
public abstract class DamageRaise(Func<Character, float> worthOf) : SkillController, IRaisesDamage
{
    public virtual float RaiseAgainst(Character target, DamageInfo hit) =>
        worthOf(target) is var worth and not 0 ? worth * GetSkillStat(StatType.TakenDamage, true) : 0;
}

/// <summary>Makes its owner's hits stronger against those who have more or less than a share of their hit points left.</summary>
public abstract class DamageFactor(float limit, Func<BigNumber, BigNumber, bool> isPrey) : SkillController, IMultipliesDamage
{
    public override ShownValue[] Told => [Tell(StatType.Damage_Mult), ShownValue.Share(limit)];

    public float FactorAgainst(Character target, DamageInfo hit) =>
        isPrey(target.Stats.CurrentHp, target.Stats.GetStat(StatType.Hp) * limit) ? 1 + GetSkillStat(StatType.Damage_Mult, true) : 1;
}
