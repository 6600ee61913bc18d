namespace Quorvane.Skills;

/// <summary>Heals its owner at intervals.</summary>
public abstract class SteadyHeal : SkillController
{
    private float _untilNextHeal;

    protected virtual float Interval => GetSkillStat(StatType.CastTime_Flat, true);

    protected virtual void HealOnce() => HealOwner();

    /// <summary>Makes the next heal due at once.</summary>
    protected void HealAtOnce() => _untilNextHeal = 0;

    protected override void FrameStep()
    {
        base.FrameStep();
        if (Battle?.IsBattleStop() != false || (_untilNextHeal -= World.DeltaTime) > 0)
            return;
        _untilNextHeal += Interval;
        HealOnce();
    }
}
