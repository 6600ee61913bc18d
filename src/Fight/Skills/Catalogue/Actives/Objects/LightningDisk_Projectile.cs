namespace Quorvane.Skills;

/// <summary>A disk that flies out, hovers at maximum range and returns, damaging everyone it touches.</summary>
public sealed class LightningDisk_Projectile : AreaDotSkill
{
    private const float HoverTime = 2;
    private const float HoverSpeed = 0.01f;

    private float _remainingHoverTime;
    private bool _isReturning;

    /// <summary>It flies so fast that with the usual interval it would skip enemies in its way.</summary>
    public LightningDisk_Projectile() => GridScanInterval = 0.05f;

    public override void ResetState()
    {
        base.ResetState();
        (_isReturning, _remainingHoverTime) = (false, 0);
    }

    protected override SFXType? StartSound => SFXType.Lightning_05;

    protected override void InitSkillValues() => IsProjectileTypeSkill = IsPiercingProjectile = true;

    protected override void FixedStep()
    {
        base.FixedStep();
        if (!Object.IsActive)
            return;
        if (_isReturning)
            FlyBack();
        else
            FlyOut();
    }

    private void FlyOut()
    {
        Object.Position += Object.Forward * (Speed * MovementDeltaTime * (_remainingHoverTime > 0 ? HoverSpeed : 1));
        if (_remainingHoverTime > 0)
        {
            if ((_remainingHoverTime -= World.DeltaTime) <= 0)
                TurnBack();
        }
        else if (Vector3.DistanceSquared(Object.Position, StartPos) > Range * Range)
        {
            _remainingHoverTime = HoverTime;
        }
    }

    private void TurnBack()
    {
        _isReturning = true;
        (LastHitTarget, HasHitTarget, StartPos) = (null, false, Object.Position);
        Damage.HitCount = 0;
    }

    private void FlyBack()
    {
        Object.Position = Flat.MoveTowards(Object.Position, Owner.Position, Speed * MovementDeltaTime);
        if (Vector3.Distance(Object.Position, Owner.Position) < 0.01f)
            InactiveSkillObject(true);
    }
}
