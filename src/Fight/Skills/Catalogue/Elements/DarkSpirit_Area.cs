namespace Quorvane.Skills;

/// <summary>An aura around its owner that alternates dark and light damage.</summary>
public sealed class DarkSpirit_Area() : TwofoldArea(SkillAttribute.Dark, SkillAttribute.Light)
{
    protected override void FrameStep()
    {
        Object.LocalScale = SkillData.GetSkillSize(SkillSize, Level, Owner);
        Object.Position = Owner.Position;
        base.FrameStep();
    }
}
