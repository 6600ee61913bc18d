using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>An explosion, burst or nova: strikes each fighter in its area once.</summary>
public abstract class AoeSkill : GridAreaSkill
{
    /// <summary>How long a burst without its own duration stays visible after hitting.</summary>
    private const float Afterglow = 0.4f;

    /// <summary>Seconds during which it can hit; 0 for its whole lifetime.</summary>
    public float InactiveTime;

    private readonly List<Character> _fightersInArea = [];
    private readonly HashSet<Character> _alreadyHit = [];
    private bool _isDetecting;
    private float _detectionTime;
    private float _timeUntilScan;

    /// <summary>Turns hits on or off, for areas that charge first.</summary>
    public void SetHitDetectionActive(bool active)
    {
        if (IsGridDetectionActive)
            _isDetecting = active;
        else
            SkillCollider?.Enabled = active;
    }

    protected override void Activated()
    {
        base.Activated();
        _alreadyHit.Clear();
        _isDetecting = true;
        (_detectionTime, _timeUntilScan) = (0, 0);
        if (InactiveTime > 0 && Duration <= 0)
            Duration = InactiveTime + Afterglow;
        if (!IsGridDetectionActive && HasHitWindow)
            SkillCollider?.Enabled = true;
    }

    protected override void FrameStep()
    {
        if (IsGridDetectionActive)
            ScanAtIntervals();
        else if (HasHitWindow && _detectionTime < InactiveTime && (_detectionTime += World.DeltaTime) >= InactiveTime)
            SkillCollider?.Enabled = false;
    }

    protected override void ContactEnter(Collider other)
    {
        if (!IsGridDetectionActive && OpponentOf(other) is { } fighter)
            OnHitSuccess(fighter);
    }

    protected override void OnHitSuccess(Character target)
    {
        if (IsNoDamageProjectile)
            return;
        Damage.IsAoeAttack = SkillData.HasTag(SkillTag.AOE);
        target.Damaged(Damage);
    }

    private bool HasHitWindow => InactiveTime > 0 && !IsNoDamageProjectile;

    private void ScanAtIntervals()
    {
        _timeUntilScan -= World.DeltaTime;
        if (_timeUntilScan > 0 || HasHitWindow && _detectionTime >= InactiveTime)
            return;
        _timeUntilScan = GridScanInterval;
        _detectionTime += GridScanInterval;
        if (!_isDetecting)
            return;
        Scan(_fightersInArea);
        foreach (var fighter in _fightersInArea)
        {
            if (!fighter.IsDead && _alreadyHit.Add(fighter))
                OnHitSuccess(fighter);
        }
    }
}
