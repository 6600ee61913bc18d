using Engine.Physics;

namespace Quorvane.Bench;

/// <summary>Flies out from the hero through everything, but only hurts the first enemy it meets.</summary>
internal sealed class Shot(Player hero, Vector3 direction, float distance) : Component
{
    private const float Speed = 10;
    private const float Range = 60;

    private DamageInfo? _damage;
    private bool _isSpent;

    protected override void FixedStep()
    {
        distance += Speed * World.DeltaTime;
        if (distance > Range)
            (distance, _isSpent) = (0, false);
        Object.Position = direction * distance;
    }

    protected override void ContactEnter(Collider other)
    {
        if (_isSpent || other.Object.Get<Monster>() is not { } enemy)
            return;
        _damage ??= new DamageInfo(hero, SkillName.None, SkillAttribute.Fire, 100, 1, Object.Id, true, default, false);
        _isSpent = enemy.Damaged(_damage);
    }
}
