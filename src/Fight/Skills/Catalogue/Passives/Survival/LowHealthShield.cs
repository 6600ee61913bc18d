namespace Quorvane.Skills;

/// <summary>Shields its owner when a hit leaves him at low health.</summary>
public abstract class LowHealthShield : SkillController, ITakesHit
{
    protected const float HealthThreshold = 0.3f;

    private bool _wasHit;

    protected abstract bool CanProtect { get; }

    /// <summary>The hit hasn't cost any health yet, but another one in the same frame must already meet the shield.</summary>
    public void HitTaken(DamageInfo hit)
    {
        _wasHit = true;
        ProtectAtLowHealth();
    }

    protected virtual void Protect() => RenewShield();

    protected override void FrameStep()
    {
        base.FrameStep();
        if (_wasHit)
            ProtectAtLowHealth();
        _wasHit = false;
    }

    private void ProtectAtLowHealth()
    {
        if (CanProtect && !Owner.IsDead && Owner.Stats.CurrentHp <= Owner.Stats.GetStat(StatType.Hp) * HealthThreshold)
            Protect();
    }
}
