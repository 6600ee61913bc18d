namespace Quorvane.Skills;

/// <summary>A powerful skill that costs a hero's rage.</summary>
public abstract class UltimateSkill : SkillController
{
    public abstract void Unleash();
}
