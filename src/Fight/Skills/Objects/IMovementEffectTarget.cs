namespace Quorvane.Skills;

/// <summary>A flying thing that fields of slow time can hold up.</summary>
public interface IMovementEffectTarget
{
    Character? MovementEffectOwner { get; }

    void ApplyMovementEffect(SkillEffectName effectName, float multiplier, float duration);
}
