namespace Quorvane.Skills;

/// <summary>Hurts everyone in its area again and again.</summary>
public class LastingArea : AreaDotSkill
{
    protected override void InitSkillValues() => SkillSize = SizeAt(0);
}
