namespace Quorvane.Skills;

/// <summary>Strikes everyone in its area in one short moment.</summary>
public class BurstArea : AoeSkill
{
    private const float Window = 0.1f;

    /// <summary>Which of the skill's sizes it has.</summary>
    protected virtual int SizeEntry => 0;

    protected override void InitSkillValues() => (InactiveTime, SkillSize) = (Window, SizeAt(SizeEntry));
}
