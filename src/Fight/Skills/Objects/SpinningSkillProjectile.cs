using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Circles with its hub and hits enemies each time it touches them.</summary>
public abstract class SpinningSkillProjectile : Skill
{
    /// <summary>What slows one projectile slows the whole ring.</summary>
    public override void ApplyMovementEffect(SkillEffectName effectName, float multiplier, float effectDuration)
    {
        if (Object.Parent?.GetInParents<SpinningSkill>() is { } hub)
            hub.ApplyMovementEffect(effectName, multiplier, effectDuration);
        else
            base.ApplyMovementEffect(effectName, multiplier, effectDuration);
    }

    protected override void ContactEnter(Collider other)
    {
        if (OpponentOf(other) is { } fighter)
            OnHitSuccess(fighter);
    }

    protected override void OnHitSuccess(Character enemy)
    {
        if (!IsNoDamageProjectile)
            enemy.Damaged(Damage);
    }
}
