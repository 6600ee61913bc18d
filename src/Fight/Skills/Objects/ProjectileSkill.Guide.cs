namespace Quorvane.Skills;

// Guided projectiles search for targets, home in on them and may hit them again. Piercing ones circle the last remaining enemy.
public abstract partial class ProjectileSkill
{
    private const float GuideStartDelay = 0.1f;
    private const float SearchInterval = 0.1f;
    private const float SearchStagger = 0.02f;
    private const int SearchSlots = 4;
    private const float RehitDelay = 0.5f;
    private const float RetargetDelay = 0.2f;
    private const float PiercingLifetime = 1.5f;
    private const float CircleRadius = 5;
    private const float CircleWidth = 0.6f;
    private const float CircleSnapDistance = 0.4f;
    private const float TurnAcceleration = 36;
    private const float MaxTurnSpeed = 60;
    private const float DefaultSearchRange = 6;

    private readonly Figure8Tracer _tracer = new();

    /// <summary>When each fighter may be hit again.</summary>
    private readonly Dictionary<Character, double> _hitGate = [];

    private double _guideStartsAt;
    private double _nextSearchAt;
    private double _sameTargetAllowedAt;
    private float _lifetime;
    private float _remainingStraightTime;
    private float _turnSpeed;

    /// <summary>Scales how soon a guided projectile may hit the same fighter again.</summary>
    protected virtual float GuidedRehitDelayScale => 1;

    private bool IsGuidePending => _guideStartsAt > 0;

    /// <summary>Staggers the searches of projectiles fired together.</summary>
    private float SearchOffset => Object.Id % SearchSlots * SearchStagger;

    /// <summary>Starts guidance shortly after launch.</summary>
    public void SetGuidedProjectile()
    {
        if (IsGuidePending || IsGuidedProjectile)
            return;
        _guideStartsAt = World.FixedTime + GuideStartDelay;
        _nextSearchAt = _guideStartsAt + SearchOffset;
    }

    private void ResetGuide()
    {
        IsGuidedProjectile = false;
        (_guideStartsAt, _nextSearchAt, _sameTargetAllowedAt) = (0, 0, 0);
        (_lifetime, _remainingStraightTime, _turnSpeed) = (0, 0, 0);
        _hitGate.Clear();
        _tracer.Stop();
    }

    private void StartGuideWhenDue()
    {
        if (!IsGuidePending || World.FixedTime < _guideStartsAt)
            return;
        _guideStartsAt = 0;
        IsGuidedProjectile = true;
        Target = null;
        SearchWhenDue();
    }

    private void FlyGuided()
    {
        if (_lifetime > 0 && (_lifetime -= World.DeltaTime) <= 0)
        {
            InactiveSkillObject(true);
            return;
        }
        if (_remainingStraightTime > 0)
        {
            _remainingStraightTime -= World.DeltaTime;
            FlyStraight();
            return;
        }
        if (!Target.IsAlive())
        {
            _tracer.Stop();
            if (Target is not null)
                _nextSearchAt = 0;
            Target = null;
            SearchWhenDue();
        }
        if (Target is null)
            FlyStraight();
        else if (_tracer.IsActive)
            Circle(Target);
        else
            HomeTowards(Target);
    }

    private void SearchWhenDue()
    {
        if (World.FixedTime < _nextSearchAt)
            return;
        Target = FindNextTarget(World.FixedTime < _sameTargetAllowedAt ? LastHitTarget : null);
        _nextSearchAt = World.FixedTime + SearchInterval + SearchOffset;
    }

    private Character? FindNextTarget(Character? justHit) => Owner.Battle?.EnemyFinder.FindClosestProjectileEnemy(
        Owner.Opponents, Object.Position, Range > 0 ? Range : DefaultSearchRange, justHit);

    private void HomeTowards(Character enemy)
    {
        var (center, radius) = GetBodyCircle(enemy);
        var offset = Flat.OnGround(center - Object.Position);
        var distance = offset.Length();
        var seconds = MovementDeltaTime;
        _turnSpeed = Math.Min(_turnSpeed + TurnAcceleration * seconds, MaxTurnSpeed);
        if (distance > 0.01f)
        {
            // Close to the target it must turn fast enough not to orbit it forever.
            var neededTurnSpeed = 2.5f * (Speed / distance) * (180 / MathF.PI);
            Object.Yaw = Flat.TurnTowards(Object.Yaw, Flat.YawOf(offset), Math.Max(Speed * _turnSpeed, neededTurnSpeed) * seconds);
        }
        Object.Position += Object.Forward * (Speed * seconds);
        HitIfWithin(enemy, center, radius + 0.5f * Speed * seconds);
    }

    private void Circle(Character enemy)
    {
        var (center, radius) = GetBodyCircle(enemy);
        var seconds = MovementDeltaTime;
        if (_tracer.IsApproaching && _tracer.Approach(Object, center, Speed, seconds, CircleSnapDistance))
            return;
        _tracer.DriveOnCurve(Object, center, Speed, seconds);
        HitIfWithin(enemy, center, radius + 0.5f * Speed * seconds);
    }

    private void HitIfWithin(Character enemy, Vector3 center, float reach)
    {
        if (Flat.DistanceSquared(Object.Position, center) < reach * reach)
            HitTarget(enemy, IsNoDamageProjectile);
    }

    /// <summary>The fighter's center at flight height, and half its width.</summary>
    private (Vector3 Center, float Radius) GetBodyCircle(Character enemy)
    {
        if (enemy.BoxCollider is not { } body)
            return (enemy.Object.Position with { Y = Object.Position.Y }, 0.2f);
        var scale = enemy.Object.Scale;
        return (enemy.Object.ToWorld(body.Center) with { Y = Object.Position.Y }, Math.Max(body.Size.X * scale.X, body.Size.Y * scale.Z) / 2);
    }

    private bool HitGuided(Character? hitTarget, bool isNoDamage)
    {
        if (!Object.IsActive || !hitTarget.IsAlive()
            || _hitGate.TryGetValue(hitTarget, out var hittableAt) && World.FixedTime < hittableAt)
            return false;
        var wasTarget = hitTarget == Target;
        _hitGate[hitTarget] = _sameTargetAllowedAt = World.FixedTime + GuidedRehitDelayScale * RehitDelay;
        (LastHitTarget, HasHitTarget) = (hitTarget, true);
        Strike(hitTarget, isNoDamage);
        if (!TryContinue())
            InactiveSkillObject(true);
        PlayHitSound();
        OnHitSuccess(hitTarget);
        if (wasTarget && Object.IsActive)
            RetargetAfterHit(hitTarget);
        return true;
    }

    /// <summary>Pierces and ricochets both let it move on to the next target.</summary>
    private bool TryContinue()
    {
        if (IsPiercingProjectile)
        {
            _lifetime = _lifetime > 0 ? _lifetime : PiercingLifetime;
            GrowDamageWith<EQ_PierceFixedDamage>();
            return true;
        }
        if (RicochetCount <= 0)
            return PiercingProjectile();
        RicochetCount--;
        GrowDamageWith<EQ_RicochetFixedDamage>();
        return true;
    }

    /// <summary>First flies on past the fighter it hit, then turns to the next one.</summary>
    private void RetargetAfterHit(Character justHit)
    {
        var nextTarget = FindNextTarget(justHit);
        if (nextTarget is null && IsPiercingProjectile && justHit.IsAlive())
        {
            if (!_tracer.IsActive)
                _tracer.Begin(Object.Forward, CircleRadius, CircleWidth);
            return;
        }
        _tracer.Stop();
        Target = nextTarget ?? (justHit.IsAlive() ? justHit : null);
        _remainingStraightTime = GuidedRehitDelayScale * RetargetDelay;
    }
}
