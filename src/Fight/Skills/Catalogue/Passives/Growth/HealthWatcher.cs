namespace Quorvane.Skills;

/// <summary>Acts whenever its owner's hit points have changed.</summary>
public abstract class HealthWatcher : SkillController
{
    private BigNumber _previousHp;

    /// <summary>The share of the hit points that is left.</summary>
    protected float Health => (Owner.Stats.CurrentHp / Owner.Stats.GetStat(StatType.Hp)).ToFloat();

    protected abstract void HealthChanged();

    protected override void FrameStep()
    {
        base.FrameStep();
        if (Owner.Stats.CurrentHp == _previousHp)
            return;
        _previousHp = Owner.Stats.CurrentHp;
        HealthChanged();
    }
}

/// <summary>Gives its stats once for every hundredth of the hit points that its owner has lost.</summary>
public abstract class StrengthOfWounds : HealthWatcher
{
    protected override void HealthChanged() => ApplySkillStatAll(Owner, (int)((1 - Health) * 100), true);
}
