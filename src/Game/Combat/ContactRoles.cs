namespace Quorvane.Combat;

/// <summary>An enemy projectile that strikes the hero by touching it, and is gone then.</summary>
public interface IContactProjectile
{
    void Strike(Player hero);
}

/// <summary>An enemy that must know when it has run into the hero.</summary>
public interface IContactAware
{
    void TouchedHero();
}
