namespace Quorvane.Combat;

// What fighters ask of single skills beyond the common hooks. The skills that do these things carry the roles.

/// <summary>Weighs how many skills of each element its owner has.</summary>
public interface IElementCounter
{
    void SetMostSkillCount();
}

/// <summary>Can take a whole hit away.</summary>
public interface IDamageAbsorber
{
    bool AbsorbDamage(Character attacker);
}

/// <summary>Can stand between its owner and an enemy that touches it.</summary>
public interface IContactBlocker
{
    bool TryBlockContact(Character enemy);

    /// <summary>Where an attack from that place meets the obstacle; false while there is none.</summary>
    bool TryGetAttackPoint(Vector3 fromPosition, out Vector3 attackPoint);
}

/// <summary>Makes something of healing above the highest hit points.</summary>
public interface IOverhealReceiver
{
    void GetShield(BigNumber healAmount);
}

/// <summary>Hurts whom its owner has thrown into the air.</summary>
public interface ILandingAttack
{
    void LandingDamage(Character target, float power);
}

/// <summary>Strikes with objects that have targets of their own.</summary>
public interface IWeaponTargets
{
    /// <summary>Whom the first weapon object aims at.</summary>
    Character? FirstTarget { get; }
}
