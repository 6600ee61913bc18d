namespace Quorvane.Skills;

/// <summary>Hurts everyone in its area again and again.</summary>
public class LastingArea : AreaDot_Skill
{
    protected override void InitSkillValues() => skillSize = SizeAt(0);
}
