namespace Quorvane.Skills;

/// <summary>Heals its owner at intervals.</summary>
public abstract class SteadyHeal : SkillController
{
    private float _timeUntilHeal;

    protected virtual float Interval => OwnStat(StatType.CastTime_Flat);

    protected virtual void HealOnce() => HealOwner();

    /// <summary>Makes the next heal due at once.</summary>
    protected void HealAtOnce() => _timeUntilHeal = 0;

    protected override void FrameStep()
    {
        base.FrameStep();
        if (Battle?.IsBattleStop() != false || (_timeUntilHeal -= World.DeltaTime) > 0)
            return;
        _timeUntilHeal += Interval;
        HealOnce();
    }
}
