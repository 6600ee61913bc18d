using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Darts at its target, draws back a little and darts again.</summary>
public sealed class Dagger_Object : BaseSkillObject
{
    private const int MaxHitCount = 32;
    private const float PrepareDuration = 0.05f;
    private const float ApexPauseDuration = 0.03f;
    private const float HitPauseDuration = 0.02f;
    private const float ComboPullbackPauseDuration = 0.01f;
    private const float StabRadius = 0.3f;
    private const float MinStabLength = 0.4f;
    private const float ComboPullbackDistance = 2;
    private const float SpeedFactor = 2;
    private const float ReturnLookRotateMultiplier = 1.35f;

    /// <summary>A stab aims this far short of its target, then adds <see cref="ApproachOffset"/>.</summary>
    private const float StopBeforeTarget = 0.35f;
    private const float ApproachOffset = 0.21f;

    /// <summary>Seconds of flight hit-tested at once before deciding to stop. Per-frame tests would hit fewer enemies at higher frame rates.</summary>
    private const float HitTestInterval = 0.015f;

    private readonly Collider[] _sweepHits = new Collider[MaxHitCount];
    private readonly HashSet<Character> _hitCache = [];

    protected override IEnumerator<Wait> AttackRoutine()
    {
        if (!Aim() && !IsForcedAttack)
        {
            CooldownTimer = 0;
            yield break;
        }
        ResetToAnchor();
        // Rolls how many fighters the stabs pass through.
        ResetState();
        if (!IsJoystickAim)
            yield return Wait.Through(Animate(PrepareDuration, _ => Prepare()));
        for (int i = 0, count = GetAttackCount(); i < count; i++)
        {
            ActivateAttackPassive();
            Aim();
            yield return Wait.Through(Stab(LastTargetPosition));
            FindSkill<Dagger_1>()?.ThrowDagger();
            if (_hitCache.Count > 0)
                yield return Wait.Seconds(HitPauseDuration);
            yield return Wait.Seconds(ApexPauseDuration);
            if (i == count - 1)
                break;
            yield return Wait.Through(PullBack());
            yield return Wait.Seconds(ComboPullbackPauseDuration);
        }
        yield return Wait.Through(MoveBack(AnchorPosition, SpeedFactor));
        ResetToAnchor();
    }

    protected override void OnOrbitSkillTrigger() => FindSkill<Dagger_1>()?.ThrowDagger();

    private bool Prepare()
    {
        Aim();
        TurnTowards(LastTargetPosition);
        FollowAnchor();
        return true;
    }

    /// <summary>Stops at the first enemy, or at the next one once its pierces are used up.</summary>
    private IEnumerator<Wait> Stab(Vector3 aimPosition)
    {
        _hitCache.Clear();
        var startPos = AtFlightHeight(Object.Position);
        var offset = Flat.OnGround(aimPosition - startPos);
        var direction = offset.LengthSquared() > 1e-6f ? Vector3.Normalize(offset) : Owner.Object.Forward;
        var length = PierceCount > 0 ? Range : Math.Clamp(offset.Length() - StopBeforeTarget, MinStabLength, Range) + ApproachOffset;
        FaceDirection(direction);
        SetVisualZRotation(0);
        var (duration, lastTestProgress, lastPosition) = (length / (Speed * SpeedFactor), 0f, Object.Position);
        return Animate(duration, progress =>
        {
            Object.Position = startPos + direction * (length * EaseOutBack(progress));
            if (progress < 1 && (progress - lastTestProgress) * duration < HitTestInterval)
                return true;
            HitAlongPath(lastPosition, Object.Position);
            (lastTestProgress, lastPosition) = (progress, Object.Position);
            return _hitCache.Count <= Math.Max(0, PierceCount);
        });
    }

    private void HitAlongPath(Vector3 from, Vector3 to)
    {
        var length = Flat.Distance(from, to);
        var count = length > 0.0001f
            ? World.Space.FindAlongPath(from, to - from, length, StabRadius, TargetLayers, _sweepHits)
            : World.Space.FindInCircle(to, StabRadius, TargetLayers, _sweepHits);
        foreach (var collider in _sweepHits.AsSpan(0, count))
        {
            if (collider.Object.Get<Character>() is { IsDead: false } fighter && _hitCache.Add(fighter))
                OnHitSuccess(fighter);
        }
    }

    private IEnumerator<Wait> PullBack()
    {
        var direction = Flat.Direction(-CurrentBaseVisualZ);
        return MoveBack(Object.Position - direction * ComboPullbackDistance, 1);
    }

    private IEnumerator<Wait> MoveBack(Vector3 destination, float speedFactor)
    {
        var startPos = AtFlightHeight(Object.Position);
        return Animate(Vector3.Distance(startPos, destination) / (Speed * speedFactor), progress =>
        {
            Object.Position = Vector3.Lerp(startPos, destination, 1 - MathF.Pow(1 - progress, 3));
            TurnTowardsNextTarget(ReturnLookRotateMultiplier);
            SetVisualZRotation(0);
            return true;
        });
    }

    /// <summary>Ease-out with a slight overshoot.</summary>
    private static float EaseOutBack(float t) => ((2 * t - 5) * t + 4) * t;
}
