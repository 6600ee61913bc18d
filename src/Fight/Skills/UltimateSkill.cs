namespace Quorvane.Skills;

/// <summary>The great blow that a hero's rage pays for.</summary>
public abstract class UltimateSkill : SkillController
{
    public abstract void Unleash();
}
