namespace Quorvane.Combat;

/// <summary>An enemy projectile that strikes the hero by touching it, and is gone then.</summary>
public interface IContactProjectile
{
    void Strike(Player hero);
}
