namespace Quorvane.Skills;

/// <summary>A projectile thrown by a weapon, with a slashing sound.</summary>
public abstract class WeaponProjectile : ProjectileSkill
{
    protected override SFXType? StartSound => SFXType.skill_sword_slash_01;
}

/// <summary>Looks like the weapon that the hero holds.</summary>
public sealed class Dagger_Projectile : WeaponProjectile
{
    protected override void Activated()
    {
        base.Activated();
        ShowHeldWeapon();
    }
}

public sealed class Sword_Projectile : WeaponProjectile;

/// <summary>A wave that pierces everyone.</summary>
public sealed class Sword_Evolve_Projectile : ProjectileSkill
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        IsPiercingProjectile = true;
    }
}
