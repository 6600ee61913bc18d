namespace Quorvane.Skills;

/// <summary>An aura around its owner that hurts in turns with darkness and with light.</summary>
public sealed class DarkSpirit_Area : AreaDot_Skill
{
    private SkillAttribute _currentAttribute = SkillAttribute.Dark;

    protected override void InitSkillValues() => skillSize = SizeAt(0);

    protected override void FrameStep()
    {
        Object.LocalScale = skillData.GetSkillSize(skillSize, level, owner);
        Object.Position = owner.Position;
        base.FrameStep();
    }

    protected override void CalcTickDamage()
    {
        damage.attribute = _currentAttribute;
        base.CalcTickDamage();
        _currentAttribute = _currentAttribute == SkillAttribute.Dark ? SkillAttribute.Light : SkillAttribute.Dark;
    }
}
