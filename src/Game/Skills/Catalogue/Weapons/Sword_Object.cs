/*
 * Moves a sword through a series of slashes and back to its anchor. For each slash AttackRoutine
 * aims, builds one SlashContext and hands it to both MoveToArcStart and PlayArcSlash, so the
 * flight ends exactly where the cut begins, even if the target moves meanwhile. PlayArcSlash calls
 * ApplyHits once on the way. attackTriggerCount outlives a single attack, so slashes of successive
 * attacks add up towards a wave until the object is deactivated.
 */
namespace Quorvane.Skills;

/// <summary>Flies to its target and cuts to and fro, each time through everyone in front of it.</summary>
public sealed partial class Sword_Object : BaseSkillObject
{
    private const float comboInterval = 0.02f;
    private const float maxSlashMotionDuration = 0.1f;
    private const float HitMoment = 0.35f;
    private const float visualStartZ = 90;
    private const float visualEndZ = 30;
    private const float returnLookRotateMultiplier = 1.1f;
    private const int SlashesPerWave = 3;

    private readonly HashSet<Character> _hitCache = [];
    private int attackTriggerCount;

    protected override IEnumerator<Wait> AttackRoutine()
    {
        if (!Aim() && !IsForcedAttack)
        {
            _cooldownTimer = 0;
            yield break;
        }
        // Cooltimes below 1 shorten the sweep, so 0.5 gives 0.05; longer ones stay at 0.1.
        var sweepTime = Math.Min(maxSlashMotionDuration, 0.1f * skillData.GetSkillCooltime(level, owner));
        for (int i = 0, count = GetAttackCount(); i < count; i++)
        {
            ActivateAttackPassive();
            Aim();
            // Odd slashes run the arc in reverse, which makes the cuts alternate in direction.
            var slash = BuildSlashContext(_lastTargetPosition, i % 2 == 1);
            yield return Wait.Through(MoveToArcStart(slash));
            TryActivateSwordPassive();
            yield return Wait.Through(PlayArcSlash(slash, sweepTime));
            if (i < count - 1)
                yield return Wait.Seconds(comboInterval);
        }
        yield return Wait.Frame;
        yield return Wait.Through(ReturnToAnchor());
        ResetToAnchor();
    }

    protected override void Deactivated()
    {
        attackTriggerCount = 0;
        base.Deactivated();
    }

    protected override void OnOrbitSkillTrigger() => TryActivateSwordPassive();

    /// <summary>Every third slash may send a wave.</summary>
    private void TryActivateSwordPassive()
    {
        // Without Sword_1 the count doesn't move, because the left test ends the check first. With
        // it, two calls only count and the third resets the count and sends the wave.
        if (owner.GetSkillController(SkillName.Sword_1) is not Sword_1 wave || ++attackTriggerCount < SlashesPerWave)
            return;
        attackTriggerCount = 0;
        wave.Activate_PassiveEffect(target, _lastTargetPosition);
    }

    private IEnumerator<Wait> MoveToArcStart(SlashContext slash)
    {
        var from = AtFlightHeight(Object.Position);
        var distance = Vector3.Distance(from, slash.StartPosition);
        FaceDirection(slash.StartPosition - slash.ArcCenter);
        return Play(distance <= 0.05f ? 0 : distance / speed, t =>
        {
            Object.Position = Vector3.Lerp(from, slash.StartPosition, EaseInOut(t));
            // Ends at the full 90 degrees, the tilt from which PlayArcSlash goes on, so the blade
            // doesn't jump.
            SetVisualZRotation(slash.Sign * visualStartZ * SmoothStep(t));
            return true;
        });
    }

    private IEnumerator<Wait> PlayArcSlash(SlashContext slash, float duration)
    {
        var hasHit = false;
        return Play(duration, t =>
        {
            var way = slash.DirectionAt(float.Lerp(slash.StartAngle, slash.EndAngle, t));
            Object.Position = slash.ArcCenter + way * slash.ArcRadius;
            // The perpendicular of the arm from the arc's centre, turned by Sign to point along
            // the sweep.
            FaceDirection(new Vector3(way.Z, 0, -way.X) * slash.Sign);
            SetVisualZRotation(slash.Sign * float.Lerp(visualStartZ, visualEndZ, t));
            // Steps may pass over 0.35 itself, so the first one at or after it strikes. ApplyHits
            // tests the whole arc, so the blade's place at that moment doesn't matter.
            if (hasHit || t < HitMoment)
                return true;
            hasHit = true;
            ApplyHits(slash);
            return true;
        });
    }

    private IEnumerator<Wait> ReturnToAnchor()
    {
        var (from, to) = (AtFlightHeight(Object.Position), AnchorPosition);
        return Play(Vector3.Distance(from, to) / (2 * speed), t =>
        {
            Object.Position = Vector3.Lerp(from, to, t);
            TurnTowardsNextTarget(returnLookRotateMultiplier);
            SetVisualZRotation(0);
            return true;
        });
    }

    /// <summary>
    /// Slow at both ends: a quarter of the time covers 0.0625 of the way, three quarters 0.9375.
    /// </summary>
    private static float EaseInOut(float t) => t < 0.5f ? 4 * t * t * t : 1 - MathF.Pow(2 - 2 * t, 3) / 2;

    private static float SmoothStep(float t) => t * t * (3 - 2 * t);
}
