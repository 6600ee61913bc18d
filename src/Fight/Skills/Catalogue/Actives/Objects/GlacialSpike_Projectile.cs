namespace Quorvane.Skills;

/// <summary>An ice blade that curves as it flies and vanishes at maximum range.</summary>
public sealed class GlacialSpike_Projectile : AoeSkill
{
    private const float DegreesPerSecond = 180;

    protected override void InitSkillValues() => IsPiercingProjectile = true;

    protected override void Activated()
    {
        base.Activated();
        Range = SkillData.GetSkillRange(Level, Owner);
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        Object.Yaw += DegreesPerSecond * MovementDeltaTime;
    }

    protected override void FixedStep()
    {
        base.FixedStep();
        if (!Object.IsActive)
            return;
        Object.Position += Object.Forward * (Speed * MovementDeltaTime);
        InactiveByDistance();
    }

    protected override void InactiveByDistance()
    {
        if (Vector3.DistanceSquared(Object.Position, StartPos) > Range * Range)
            InactiveSkillObject(true);
    }
}
