namespace Quorvane.Skills;

// What happens to a fighter, as his skills hear of it. Each event reaches those of them that implement its interface, in
// the order in which he learnt them; see Character.Answering.

/// <summary>Its owner begins an attack or a cast.</summary>
public interface IStartsAttack
{
    void AttackStarts(SkillData attack);
}

/// <summary>Changes how strong a whole attack of its owner is.</summary>
public interface IStrengthensAttack
{
    BigNumber Strengthen(BigNumber damage, SkillData attack);
}

/// <summary>The strength of an attack has been fixed.</summary>
public interface IEndsAttack
{
    void AttackEnds(SkillData attack);
}

/// <summary>An attack of its owner has met this fighter for the first time.</summary>
public interface ILandsAttack
{
    void AttackLanded(Character target, DamageInfo damage);
}

/// <summary>Any hit of its owner has landed.</summary>
public interface ILandsHit
{
    void HitLanded(Character target, DamageInfo damage);
}

public interface IKills
{
    void Killed(Character target, DamageInfo damage);
}

/// <summary>An attack has met its owner for the first time.</summary>
public interface IAttacked
{
    void Attacked(DamageInfo damage);
}

/// <summary>Any hit has landed on its owner.</summary>
public interface IStruck
{
    void Struck(DamageInfo damage);
}

public interface IEvades
{
    void Evaded(Character attacker);
}

/// <summary>Its owner's weapon has struck back.</summary>
public interface ICounters
{
    void Countered(DamageInfo damage);
}

/// <summary>Its owner has a shield, or one more.</summary>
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

/// <summary>Its owner has learnt a skill that he didn't have.</summary>
public interface ILearns
{
    void SkillLearnt();
}

/// <summary>Somebody is about to strike its owner, and may still miss.</summary>
public interface IThreatened
{
    void Threatened();
}

/// <summary>Can take whole hits away.</summary>
public interface IAbsorbsHits
{
    bool Absorb(DamageInfo damage);
}

public interface IParries
{
    void Parried();
}

/// <summary>Keeps its owner alive with his last hit point.</summary>
public interface IDefiesDeath
{
    void DefyDeath(DamageInfo deadly);
}

public interface IHealed
{
    /// <param name="overflow">What was above the highest hit points; below 0 for a smaller heal.</param>
    void Healed(BigNumber overflow);
}

/// <summary>Its owner tries to hold a fighter by a hard crowd control.</summary>
public interface IControls
{
    void Controls(Character target);
}

/// <summary>A hard crowd control has taken hold.</summary>
public interface ILandsControl
{
    void ControlLanded(Character target);
}

/// <summary>Whom its owner has thrown into the air comes down.</summary>
public interface IAirborneEnded
{
    void AirborneEnded(Character target, float power);
}

/// <summary>Its owner and an opponent have run into each other.</summary>
public interface ITouched
{
    void Touched(Character other);
}

/// <summary>Has an affliction that can pass from one bearer to another.</summary>
public interface IAfflicts
{
    void Afflict(Character target, int stacks);
}

/// <summary>Can stand between its owner and an enemy that touches him.</summary>
public interface IBlocksContact
{
    bool TryBlockContact(Character enemy);
}

/// <summary>Can stand between its owner and who shoots at him.</summary>
public interface IBlocksShots
{
    /// <summary>Where an attack from that place meets the obstacle; false while there is none.</summary>
    bool TryGetAttackPoint(Vector3 fromPosition, out Vector3 attackPoint);
}

/// <summary>A new enemy has come to the field.</summary>
public interface IMeetsEnemies
{
    void EnemyAppeared(Character enemy);
}
