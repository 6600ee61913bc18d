using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>An explosion, burst or nova: strikes each fighter in its area once.</summary>
public abstract class AOE_Skill : GridArea_Skill
{
    /// <summary>How long a burst without a duration of its own is still seen after it has struck.</summary>
    private const float Afterglow = 0.4f;

    /// <summary>Seconds in which it strikes; 0 for as long as it is there.</summary>
    public float inactiveTime;

    private readonly List<Character> _found = [];
    private readonly HashSet<Character> _hit = [];
    private bool _isDetecting;
    private float _detectedFor;
    private float _untilScan;

    /// <summary>Lets the area strike or rest, for those that pulse.</summary>
    public void SetHitDetectionActive(bool active)
    {
        if (IsGridDetectionActive)
            _isDetecting = active;
        else if (skillCollider is not null)
            skillCollider.Enabled = active;
    }

    protected override void Activated()
    {
        base.Activated();
        _hit.Clear();
        _isDetecting = true;
        (_detectedFor, _untilScan) = (0, 0);
        if (inactiveTime > 0 && duration <= 0)
            duration = inactiveTime + Afterglow;
        if (!IsGridDetectionActive && HasWindow && skillCollider is not null)
            skillCollider.Enabled = true;
    }

    protected override void FrameStep()
    {
        if (IsGridDetectionActive)
            ScanNowAndThen();
        else if (HasWindow && _detectedFor < inactiveTime && (_detectedFor += World.DeltaTime) >= inactiveTime && skillCollider is not null)
            skillCollider.Enabled = false;
    }

    protected override void ContactEnter(Collider other)
    {
        if (!IsGridDetectionActive && OpponentOf(other) is { } fighter)
            OnHitSuccess(fighter);
    }

    protected override void OnHitSuccess(Character target)
    {
        if (isNoDamageProjectile)
            return;
        damage.isAOEAttack = skillData.HasTag(SkillTag.AOE);
        target.Damaged(damage);
    }

    private bool HasWindow => inactiveTime > 0 && !isNoDamageProjectile;

    private void ScanNowAndThen()
    {
        _untilScan -= World.DeltaTime;
        if (_untilScan > 0 || HasWindow && _detectedFor >= inactiveTime)
            return;
        _untilScan = gridScanInterval;
        _detectedFor += gridScanInterval;
        if (!_isDetecting)
            return;
        Scan(_found);
        foreach (var fighter in _found)
        {
            if (!fighter.isDead && _hit.Add(fighter))
                OnHitSuccess(fighter);
        }
    }
}
