namespace Quorvane.Skills;

/// <summary>
/// Flies in an arc from one place to another, always in the same time however far that is, and may bounce on from there.
/// What happens where it lands is <see cref="OnHitSuccess"/>.
/// </summary>
public abstract class Parabola_Projectile : Skill
{
    private const float TimeAtUnitSpeed = 6;
    private const float FarthestStep = 1;
    private const float LandingReach = 0.5f;

    private float _curveHeight;
    private float _curveWidth;
    private bool _isActivated;
    private bool _isRicochetable;
    private bool _isFlying;
    private float _projectileElapsedTime;
    private Vector3 _landing;
    private Vector3 _targetSeenAt;

    protected override bool TurnsWithoutTarget => false;

    /// <summary>Arms an arc; the object flies it as soon as it is switched on.</summary>
    /// <param name="target">Followed as long as it lives; none for a fixed place.</param>
    /// <param name="curveWidth">How far the arc bends to the right.</param>
    public void SetParabolaValue(
        Vector3 startPos, Vector3 endPos, Character? target, float curveHeight, float curveWidth, bool ricochetable, bool activeCollider)
    {
        (this.startPos, this.endPos, this.target) = (startPos, endPos, target);
        (_curveHeight, _curveWidth, _isRicochetable) = (curveHeight, curveWidth, ricochetable);
        if (skillCollider is not null)
            skillCollider.Enabled = activeCollider;
        (_isActivated, _isFlying) = (true, false);
    }

    /// <summary>The height of an arc: half its length, but at least this much.</summary>
    public static float GetHeightValue(float least, Vector3 startPos, Vector3 endPos) =>
        Math.Max(least, Vector3.Distance(startPos, endPos) / 2);

    public static Vector3 ClampToMaxRange(Vector3 from, Vector3 to, float maxRange) =>
        maxRange <= 0 ? to : Flat.MoveTowards(Flat.OnGround(from), Flat.OnGround(to), maxRange) with { Y = to.Y };

    /// <summary>The skill's duration is that of what it leaves behind; the missile itself flies until it lands.</summary>
    protected override void InitSkillValues() => canRicochet = isInfinityDuration = true;

    /// <summary>Called at every landing, also where nobody stands.</summary>
    protected override void OnHitSuccess(Character? enemy) { }

    protected float GetMaxRange() => GetSkillController()?.GetSkillRange() ?? range;

    /// <summary>Chooses where a missile of the player's hero comes down.</summary>
    protected void SetTargetPos()
    {
        var reach = GetMaxRange();
        var hero = owner as Player;
        if (owner.Battle is { moveMode: false } battle && hero is { isPressedJoystick: true })
            endPos = battle.enemyFinder.ResolveAimTargetPosition(battle.enemies, Object.Position, hero.joystickTouchPos, reach, 1.5f);
        else if (owner.Battle is { moveMode: false } && hero?.aimedTarget is { IsDestroyed: false } aimed)
            endPos = aimed.Position;
        else
            endPos = PlaceAhead(reach);
        endPos = ClampToMaxRange(Object.Position, endPos, reach);
    }

    protected override void FrameStep()
    {
        if (!_isActivated)
            return;
        if (!_isFlying)
            TakeOff();
        var flightTime = TimeAtUnitSpeed / speed;
        if (_projectileElapsedTime >= flightTime)
        {
            Land();
            return;
        }
        if (isGuidedProjectile)
            FollowTarget();
        var progress = Math.Clamp(_projectileElapsedTime / flightTime, 0, 1);
        Object.Position = PlaceOnArc(progress);
        var way = Flat.OnGround(PlaceOnArc(Math.Min(progress + 0.02f, 1)) - Object.Position);
        if (way.Length() > 0.01f)
            Object.Forward = way;
        _projectileElapsedTime += MovementDeltaTime;
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        _isActivated = false;
    }

    private Vector3 PlaceAhead(float reach)
    {
        var aim = target?.Position ?? GetFowardRangePosition(reach);
        return Flat.OnGround(Object.Position + Object.Forward * Math.Min(Vector3.Distance(Object.Position, aim), reach));
    }

    private void TakeOff()
    {
        _isFlying = true;
        _projectileElapsedTime = 0;
        Object.Position = startPos;
        _targetSeenAt = target is { isDead: false } ? target.Position : endPos;
        _landing = ClampToMaxRange(startPos, _targetSeenAt, GetMaxRange());
    }

    /// <summary>A target that jumps has been put elsewhere and is followed no further.</summary>
    private void FollowTarget()
    {
        if (target is null)
            return;
        var place = target.isDead ? endPos : target.Position;
        if (Vector3.DistanceSquared(place, _targetSeenAt) > FarthestStep * FarthestStep)
            target = null;
        _targetSeenAt = place;
        _landing = ClampToMaxRange(startPos, place, GetMaxRange());
    }

    private Vector3 PlaceOnArc(float progress)
    {
        var along = progress * progress * (3 - 2 * progress);
        var hump = 4 * progress * (1 - progress);
        var way = _landing - startPos;
        var side = Vector3.Cross(Vector3.UnitY, way);
        side = side.Length() > 1e-5f ? Vector3.Normalize(side) : Vector3.Zero;
        return startPos + way * along + Vector3.UnitY * (hump * _curveHeight) + side * (hump * _curveWidth);
    }

    private void Land()
    {
        _isActivated = false;
        Object.Position = _landing;
        var isThere = target is { isDead: false } && Vector3.DistanceSquared(target.Position, _landing) <= LandingReach * LandingReach;
        OnHitSuccess(isThere ? target : null);
        if (!_isRicochetable || !RicochetProjectile())
        {
            InactiveSkillObject(true);
            return;
        }
        lastHitTarget = target;
        SetParabolaValue(startPos, ClampToMaxRange(startPos, endPos, GetMaxRange()), target, _curveHeight, _curveWidth, true, false);
    }
}
