namespace Quorvane.Skills;

/// <summary>A projectile that time-slowing fields can affect.</summary>
public interface IMovementEffectTarget
{
    Character? MovementEffectOwner { get; }

    void ApplyMovementEffect(SkillEffectName effectName, float multiplier, float duration);
}
