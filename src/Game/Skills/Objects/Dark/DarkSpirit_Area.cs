namespace Quorvane.Skills;

/// <summary>An aura around its owner that hurts in turns with darkness and with light.</summary>
public sealed class DarkSpirit_Area() : TwofoldArea(SkillAttribute.Dark, SkillAttribute.Light)
{
    protected override void FrameStep()
    {
        Object.LocalScale = skillData.GetSkillSize(skillSize, level, owner);
        Object.Position = owner.Position;
        base.FrameStep();
    }
}
