namespace Quorvane.Skills;

/// <summary>Acts whenever another share of its owner's hit points is left.</summary>
public abstract class HealthWatcher : SkillController
{
    private float _previousHealth;

    protected float Health => Owner.Stats.HealthPart;

    protected abstract void HealthChanged();

    protected override void FrameStep()
    {
        base.FrameStep();
        if (Health == _previousHealth)
            return;
        _previousHealth = Health;
        HealthChanged();
    }
}

/// <summary>Gives its stats once for every hundredth of the hit points that its owner has lost.</summary>
public abstract class StatsPerLostHealth : HealthWatcher
{
    protected override void HealthChanged() => ApplySkillStatAll(Owner, (int)((1 - Health) * 100), true);
}
