/*
 * Runs a dagger's attack as a chain of timed movements. AttackRoutine aims anew before each stab,
 * waits for the movement that Stab returns, pauses, pulls back for the next one and finally flies
 * home to the anchor. While a stab moves, StrikeOnWay searches the stretch covered by each step
 * and records the fighters in _hitCache, which decides both when the stab ends and whether a hit
 * pause follows.
 */
using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Darts at its target, draws back a little and darts again.</summary>
public sealed class Dagger_Object : BaseSkillObject
{
    private const int MaxHitCount = 32;
    private const float prepareDuration = 0.05f;
    private const float apexPauseDuration = 0.03f;
    private const float hitPauseDuration = 0.02f;
    private const float comboPullbackPauseDuration = 0.01f;
    private const float stabRadius = 0.3f;
    private const float ShortestStab = 0.4f;
    private const float comboPullbackDistance = 2;
    private const float SpeedFactor = 2;
    private const float returnLookRotateMultiplier = 1.35f;

    /// <summary>A stab begins its last stretch this far before the target, and that stretch is this long.</summary>
    private const float StopBefore = 0.35f;
    private const float LastStretch = 0.21f;

    private readonly Collider[] _sweepHits = new Collider[MaxHitCount];
    private readonly HashSet<Character> _hitCache = [];

    protected override IEnumerator<Wait> AttackRoutine()
    {
        // Aim stands first so that it also runs for a forced attack, which goes on even when Aim
        // fails.
        if (!Aim() && !IsForcedAttack)
        {
            _cooldownTimer = 0;
            yield break;
        }
        ResetToAnchor();
        // Rolls how many fighters the stabs pass through.
        ResetState();
        if (!IsJoystickAim)
            yield return Wait.Through(Play(prepareDuration, _ => Prepare()));
        for (int i = 0, count = GetAttackCount(); i < count; i++)
        {
            ActivateAttackPassive();
            Aim();
            yield return Wait.Through(Stab(_lastTargetPosition));
            owner.GetSkillController(SkillName.Dagger_1)?.Activate_PassiveEffect();
            if (_hitCache.Count > 0)
                yield return Wait.Seconds(hitPauseDuration);
            yield return Wait.Seconds(apexPauseDuration);
            // The last stab skips the pull-back, so the flight home starts where that stab ended.
            if (i == count - 1)
                break;
            yield return Wait.Through(PullBack());
            yield return Wait.Seconds(comboPullbackPauseDuration);
        }
        yield return Wait.Through(MoveBack(AnchorPosition, SpeedFactor));
        ResetToAnchor();
    }

    protected override void OnOrbitSkillTrigger() => owner.GetSkillController(SkillName.Dagger_1)?.Activate_PassiveEffect();

    private bool Prepare()
    {
        Aim();
        TurnTowards(_lastTargetPosition);
        FollowAnchor();
        return true;
    }

    /// <summary>Ends in the first fighter, or in the one after those that it passes through.</summary>
    private IEnumerator<Wait> Stab(Vector3 aim)
    {
        // Emptied for each stab, so that the next one can strike the same fighters again.
        _hitCache.Clear();
        var from = AtFlightHeight(Object.Position);
        var way = Flat.OnGround(aim - from);
        var direction = way.LengthSquared() > 1e-6f ? Vector3.Normalize(way) : owner.Object.Forward;
        // Without piercing, a target 3 away gives 3 - 0.35 + 0.21 = 2.86 if the range allows it,
        // and one 0.5 away gets the shortest stab, 0.4 + 0.21 = 0.61. Here range must be at least
        // ShortestStab, or Math.Clamp throws.
        var length = pierceCount > 0 ? range : Math.Clamp(way.Length() - StopBefore, ShortestStab, range) + LastStretch;
        FaceDirection(direction);
        SetVisualZRotation(0);
        return Play(length / (speed * SpeedFactor), t =>
        {
            var last = Object.Position;
            // Dart reaches 1 at t = 0.5, peaks near 1.037 at two thirds and ends at 1, so a stab
            // of length 2 overshoots by about 0.07.
            Object.Position = from + direction * (length * Dart(t));
            StrikeOnWay(last, Object.Position);
            return _hitCache.Count <= Math.Max(0, pierceCount);
        });
    }

    private void StrikeOnWay(Vector3 from, Vector3 to)
    {
        var length = Flat.Distance(from, to);
        // Searching the stretch rather than the end point keeps a fast dart from jumping over a
        // body. A step without movement has no direction to search along, so it takes a circle.
        var count = length > 0.0001f
            ? World.Space.FindOnWay(from, to - from, length, stabRadius, TargetLayers, _sweepHits)
            : World.Space.FindInCircle(to, stabRadius, TargetLayers, _sweepHits);
        foreach (var body in _sweepHits.AsSpan(0, count))
        {
            // A fighter met again in a later step is already in the set and isn't struck twice by
            // one stab.
            if (body.Object.Get<Character>() is { isDead: false } fighter && _hitCache.Add(fighter))
                OnHitSuccess(fighter);
        }
    }

    private IEnumerator<Wait> PullBack()
    {
        var direction = Flat.Direction(-_currentBaseVisualZ);
        return MoveBack(Object.Position - direction * comboPullbackDistance, 1);
    }

    private IEnumerator<Wait> MoveBack(Vector3 to, float pace)
    {
        var from = AtFlightHeight(Object.Position);
        return Play(Vector3.Distance(from, to) / (speed * pace), t =>
        {
            // Slows towards the end: at half the time, 0.875 of the way is done.
            Object.Position = Vector3.Lerp(from, to, 1 - MathF.Pow(1 - t, 3));
            TurnTowardsNextTarget(returnLookRotateMultiplier);
            SetVisualZRotation(0);
            return true;
        });
    }

    /// <summary>Fast at first, a little too far, and back.</summary>
    private static float Dart(float t) => ((2 * t - 5) * t + 4) * t;
}
