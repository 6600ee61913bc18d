namespace Quorvane.Skills;

// Events that a fighter's skills can answer. Each one reaches the skills that implement its interface,
// in the order they were learned; see Character.SkillsOfType.

/// <summary>Its owner begins an attack or a cast.</summary>
public interface IStartsAttack
{
    void AttackStarts(SkillData attack);
}

/// <summary>Changes the damage of a whole attack by its owner.</summary>
public interface IStrengthensAttack
{
    BigNumber Strengthen(BigNumber damage, SkillData attack);
}

/// <summary>The damage of an attack is now final.</summary>
public interface IEndsAttack
{
    void AttackEnds(SkillData attack);
}

/// <summary>An attack by its owner has hit a fighter for the first time.</summary>
public interface ILandsAttack
{
    void AttackLanded(Character target, DamageInfo hit);
}

/// <summary>Any hit by its owner has landed.</summary>
public interface ILandsHit
{
    void HitLanded(Character target, DamageInfo hit);
}

public interface IKills
{
    void Killed(Character target, DamageInfo hit);
}

/// <summary>An attack has hit its owner for the first time.</summary>
public interface ITakesAttack
{
    void AttackTaken(DamageInfo hit);
}

/// <summary>Any hit has landed on its owner.</summary>
public interface ITakesHit
{
    void HitTaken(DamageInfo hit);
}

public interface IEvades
{
    void Evaded(Character attacker);
}

/// <summary>Its owner's weapon has struck back.</summary>
public interface ICounters
{
    void Countered(DamageInfo hit);
}

/// <summary>Its owner has gained or renewed a shield.</summary>
public interface IShielded
{
    void Shielded(BigNumber amount);
}

/// <summary>The last shield is gone.</summary>
public interface IShieldLost
{
    void ShieldLost();
}

public interface IUltimateUsed
{
    void UltimateUsed();
}

public interface IWaveCleared
{
    void WaveCleared();
}

/// <summary>Its owner has learned a new skill.</summary>
public interface ILearns
{
    void SkillLearned();
}

/// <summary>A hit is coming at its owner, and may still miss.</summary>
public interface IHitIncoming
{
    void HitIncoming();
}

/// <summary>Can absorb whole hits.</summary>
public interface IAbsorbsHits
{
    bool Absorb(DamageInfo hit);
}

public interface IParries
{
    void Parried();
}

/// <summary>Keeps its owner alive with his last hit point.</summary>
public interface IDefiesDeath
{
    void DefyDeath(DamageInfo hit);
}

public interface IHealed
{
    /// <param name="overflow">Healing beyond the maximum hit points; negative if it fell short.</param>
    void Healed(BigNumber overflow);
}

/// <summary>Its owner tries to put a hard crowd control on a fighter.</summary>
public interface IStartsControl
{
    void ControlStarts(Character target);
}

/// <summary>A hard crowd control has taken hold.</summary>
public interface ILandsControl
{
    void ControlLanded(Character target);
}

/// <summary>A fighter thrown into the air by its owner lands.</summary>
public interface IAirborneEnded
{
    void AirborneEnded(Character target, float power);
}

/// <summary>Its owner and an opponent have run into each other.</summary>
public interface ITouched
{
    void Touched(Character opponent);
}

/// <summary>Has a debuff that can spread from one fighter to another.</summary>
public interface IAfflicts
{
    void Afflict(Character target, int stacks);
}

/// <summary>Can block contact between its owner and an enemy.</summary>
public interface IBlocksContact
{
    bool TryBlockContact(Character enemy);
}

/// <summary>Can block shots at its owner.</summary>
public interface IBlocksShots
{
    /// <summary>Where an attack from that position meets the obstacle; false while there is none.</summary>
    bool TryGetAttackPoint(Vector3 fromPosition, out Vector3 attackPoint);
}

/// <summary>A new enemy has appeared.</summary>
public interface IEnemyAppeared
{
    void EnemyAppeared(Character enemy);
}
