namespace Quorvane.Skills;

/// <summary>Reacts whenever its owner's share of health changes.</summary>
public abstract class HealthWatcher : SkillController
{
    private float _previousHealthShare;

    protected float HealthShare => Owner.Stats.HealthShare;

    protected abstract void HealthChanged();

    protected override void FrameStep()
    {
        base.FrameStep();
        if (HealthShare == _previousHealthShare)
            return;
        _previousHealthShare = HealthShare;
        HealthChanged();
    }
}

/// <summary>Grants its stats once per 1% of health its owner has lost.</summary>
public abstract class StatsPerLostHealth : HealthWatcher
{
    protected override void HealthChanged() => ApplySkillStatAll(Owner, (int)((1 - HealthShare) * 100), true);
}
