namespace Quorvane.Skills;

/// <summary>Flies in an arc that takes the same time at any distance, and may ricochet after landing. <see cref="OnHitSuccess"/> handles the landing.</summary>
public abstract class ParabolaProjectile : Skill
{
    private const float TimeAtUnitSpeed = 6;
    private const float MaxTargetStep = 1;
    private const float LandingReach = 0.5f;

    private float _curveHeight;
    private float _curveWidth;
    private bool _isActivated;
    private bool _isRicochetable;
    private bool _isFlying;
    private float _projectileElapsedTime;
    private Vector3 _landingPosition;
    private Vector3 _lastTargetPosition;

    protected override bool TurnsWithoutTarget => false;

    /// <summary>Sets up an arc; the flight starts once the object is active.</summary>
    /// <param name="target">Followed while alive; null for a fixed position.</param>
    /// <param name="curveWidth">How far the arc bends to the right.</param>
    public void SetParabolaValue(
        Vector3 startPos, Vector3 endPos, Character? target, float curveHeight, float curveWidth, bool ricochetable, bool activeCollider)
    {
        (StartPos, EndPos, Target) = (startPos, endPos, target);
        (_curveHeight, _curveWidth, _isRicochetable) = (curveHeight, curveWidth, ricochetable);
        SkillCollider?.Enabled = activeCollider;
        (_isActivated, _isFlying) = (true, false);
    }

    /// <summary>The height of an arc: half its length, but at least this much.</summary>
    public static float GetHeightValue(float minHeight, Vector3 startPos, Vector3 endPos) =>
        Math.Max(minHeight, Vector3.Distance(startPos, endPos) / 2);

    public static Vector3 ClampToMaxRange(Vector3 from, Vector3 to, float maxRange) =>
        maxRange <= 0 ? to : Flat.MoveTowards(Flat.OnGround(from), Flat.OnGround(to), maxRange) with { Y = to.Y };

    /// <summary>Duration applies to what the missile leaves behind; the missile itself flies until it lands.</summary>
    protected override void InitSkillValues() => CanRicochet = IsInfinityDuration = true;

    /// <summary>Called at every landing, even if nobody is there.</summary>
    protected override void OnHitSuccess(Character? enemy) { }

    protected float GetMaxRange() => GetSkillController()?.GetSkillRange() ?? Range;

    /// <summary>Picks the landing point, respecting the player's aim.</summary>
    protected void SetTargetPos()
    {
        var maxRange = GetMaxRange();
        var hero = Owner as Player;
        // First the chosen enemy: the ground under the finger lies behind him, and he walks on.
        if (Owner.Battle is { MoveMode: false } && hero?.AimedTarget is { IsDestroyed: false } aimed)
            EndPos = aimed.Position;
        else if (Owner.Battle is { MoveMode: false } battle && hero is { IsPressedJoystick: true })
            EndPos = battle.EnemyFinder.ResolveAimTargetPosition(battle.Enemies, Object.Position, hero.JoystickTouchPos, maxRange, EnemyFinder.SnapRadius);
        else
            EndPos = GetPositionAhead(maxRange);
        EndPos = ClampToMaxRange(Object.Position, EndPos, maxRange);
    }

    protected override void FrameStep()
    {
        if (!_isActivated)
            return;
        if (!_isFlying)
            TakeOff();
        var flightTime = TimeAtUnitSpeed / Speed;
        if (_projectileElapsedTime >= flightTime)
        {
            Land();
            return;
        }
        if (IsGuidedProjectile)
            FollowTarget();
        var progress = Math.Clamp(_projectileElapsedTime / flightTime, 0, 1);
        Object.Position = GetPositionOnArc(progress);
        var heading = Flat.OnGround(GetPositionOnArc(Math.Min(progress + 0.02f, 1)) - Object.Position);
        if (heading.Length() > 0.01f)
            Object.Forward = heading;
        _projectileElapsedTime += MovementDeltaTime;
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        _isActivated = false;
    }

    private Vector3 GetPositionAhead(float maxRange)
    {
        var aim = Target?.Position ?? GetForwardRangePosition(maxRange);
        return Flat.OnGround(Object.Position + Object.Forward * Math.Min(Vector3.Distance(Object.Position, aim), maxRange));
    }

    private void TakeOff()
    {
        _isFlying = true;
        _projectileElapsedTime = 0;
        Object.Position = StartPos;
        _lastTargetPosition = Target is { IsDead: false } ? Target.Position : EndPos;
        _landingPosition = ClampToMaxRange(StartPos, _lastTargetPosition, GetMaxRange());
    }

    /// <summary>A target that jumps was teleported and is no longer followed.</summary>
    private void FollowTarget()
    {
        if (Target is null)
            return;
        var position = Target.IsDead ? EndPos : Target.Position;
        if (Vector3.DistanceSquared(position, _lastTargetPosition) > MaxTargetStep * MaxTargetStep)
            Target = null;
        _lastTargetPosition = position;
        _landingPosition = ClampToMaxRange(StartPos, position, GetMaxRange());
    }

    private Vector3 GetPositionOnArc(float progress)
    {
        var easedProgress = progress * progress * (3 - 2 * progress);
        var arcFactor = 4 * progress * (1 - progress);
        var path = _landingPosition - StartPos;
        var side = Vector3.Cross(Vector3.UnitY, path);
        side = side.Length() > 1e-5f ? Vector3.Normalize(side) : Vector3.Zero;
        return StartPos + path * easedProgress + Vector3.UnitY * (arcFactor * _curveHeight) + side * (arcFactor * _curveWidth);
    }

    private void Land()
    {
        _isActivated = false;
        Object.Position = _landingPosition;
        var isTargetHit = Target is { IsDead: false } && Vector3.DistanceSquared(Target.Position, _landingPosition) <= LandingReach * LandingReach;
        var hitTarget = isTargetHit ? Target : null;
        if (RicochetCount > 0)
            LastHitTarget = hitTarget ?? FindNearest() ?? LastHitTarget;
        OnHitSuccess(hitTarget);
        if (!_isRicochetable || !RicochetProjectile())
        {
            InactiveSkillObject(true);
            return;
        }
        LastHitTarget = Target;
        SetParabolaValue(StartPos, ClampToMaxRange(StartPos, EndPos, GetMaxRange()), Target, _curveHeight, _curveWidth, true, false);
    }

    /// <summary>The fighter next to the landing point, whom the ricochet must not pick again.</summary>
    private Character? FindNearest() =>
        Owner.Battle?.EnemyFinder.FindClosestEnemies(Owner.Opponents, _landingPosition, Object.Scale.X, 1, useXZ: true) is [var nearest] ? nearest : null;
}
