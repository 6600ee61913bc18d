namespace Quorvane.Combat;

/// <summary>An enemy projectile that hits the hero on contact, then disappears.</summary>
public interface IContactProjectile
{
    void Strike(Player hero);
}
