namespace Quorvane.Skills;

/// <summary>Acts whenever its owner's hit points have changed.</summary>
public abstract class HealthWatcher : SkillController
{
    private BigNumber _previousHP;

    /// <summary>The share of the hit points that is left.</summary>
    protected float Health => (owner.stats.currentHP / owner.stats.GetStat(StatType.Hp)).ToFloat();

    protected abstract void HealthChanged();

    protected override void FrameStep()
    {
        base.FrameStep();
        if (owner.stats.currentHP == _previousHP)
            return;
        _previousHP = owner.stats.currentHP;
        HealthChanged();
    }
}

/// <summary>Gives its stats once for every hundredth of the hit points that its owner has lost.</summary>
public abstract class StrengthOfWounds : HealthWatcher
{
    protected override void HealthChanged() => ApplySkillStat_All(owner, (int)((1 - Health) * 100), true);
}
