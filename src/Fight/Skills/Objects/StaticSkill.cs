using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Stays where it was put and hits enemies that run into it.</summary>
public abstract class StaticSkill : Skill
{
    protected override void ContactEnter(Collider other)
    {
        if (OpponentOf(other) is { } fighter)
            OnHitSuccess(fighter);
    }

    protected override void OnHitSuccess(Character enemy) => enemy.Damaged(Damage);
}
