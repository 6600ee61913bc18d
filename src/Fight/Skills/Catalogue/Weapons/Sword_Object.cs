namespace Quorvane.Skills;

/// <summary>Flies to its target and slashes back and forth, hitting everyone in the arc.</summary>
public sealed partial class Sword_Object : BaseSkillObject
{
    private const float ComboInterval = 0.02f;
    private const float MaxSlashMotionDuration = 0.1f;
    private const float HitProgress = 0.35f;
    private const float VisualStartZ = 90;
    private const float VisualEndZ = 30;
    private const float ReturnLookRotateMultiplier = 1.1f;
    private const int SlashesPerWave = 3;

    private readonly HashSet<Character> _hitCache = [];
    private int _attackTriggerCount;

    protected override IEnumerator<Wait> AttackRoutine()
    {
        if (!Aim() && !IsForcedAttack)
        {
            CooldownTimer = 0;
            yield break;
        }
        var sweepTime = Math.Min(MaxSlashMotionDuration, 0.1f * SkillData.GetSkillCooltime(Level, Owner));
        for (int i = 0, count = GetAttackCount(); i < count; i++)
        {
            ActivateAttackPassive();
            Aim();
            var slash = BuildSlashContext(LastTargetPosition, i % 2 == 1);
            yield return Wait.Through(MoveToArcStart(slash));
            TryActivateSwordPassive();
            yield return Wait.Through(PlayArcSlash(slash, sweepTime));
            if (i < count - 1)
                yield return Wait.Seconds(ComboInterval);
        }
        yield return Wait.Frame;
        yield return Wait.Through(ReturnToAnchor());
        ResetToAnchor();
    }

    protected override void Deactivated()
    {
        _attackTriggerCount = 0;
        base.Deactivated();
    }

    protected override void OnOrbitSkillTrigger() => TryActivateSwordPassive();

    /// <summary>Sends a wave every third slash.</summary>
    private void TryActivateSwordPassive()
    {
        if (FindSkill<Sword_1>() is not { } wave || ++_attackTriggerCount < SlashesPerWave)
            return;
        _attackTriggerCount = 0;
        wave.SendWave(LastTargetPosition);
    }

    private IEnumerator<Wait> MoveToArcStart(SlashContext slash)
    {
        var startPos = AtFlightHeight(Object.Position);
        var distance = Vector3.Distance(startPos, slash.StartPosition);
        FaceDirection(slash.StartPosition - slash.ArcCenter);
        return Animate(distance <= 0.05f ? 0 : distance / Speed, progress =>
        {
            Object.Position = Vector3.Lerp(startPos, slash.StartPosition, EaseInOut(progress));
            SetVisualZRotation(slash.Sign * VisualStartZ * SmoothStep(progress));
            return true;
        });
    }

    private IEnumerator<Wait> PlayArcSlash(SlashContext slash, float duration)
    {
        var hasHit = false;
        return Animate(duration, progress =>
        {
            var direction = slash.DirectionAt(float.Lerp(slash.StartAngle, slash.EndAngle, progress));
            Object.Position = slash.ArcCenter + direction * slash.ArcRadius;
            FaceDirection(new Vector3(direction.Z, 0, -direction.X) * slash.Sign);
            SetVisualZRotation(slash.Sign * float.Lerp(VisualStartZ, VisualEndZ, progress));
            if (hasHit || progress < HitProgress)
                return true;
            hasHit = true;
            ApplyHits(slash);
            return true;
        });
    }

    private IEnumerator<Wait> ReturnToAnchor()
    {
        var (startPos, endPos) = (AtFlightHeight(Object.Position), AnchorPosition);
        return Animate(Vector3.Distance(startPos, endPos) / (2 * Speed), progress =>
        {
            Object.Position = Vector3.Lerp(startPos, endPos, progress);
            TurnTowardsNextTarget(ReturnLookRotateMultiplier);
            SetVisualZRotation(0);
            return true;
        });
    }

    private static float EaseInOut(float t) => t < 0.5f ? 4 * t * t * t : 1 - MathF.Pow(2 - 2 * t, 3) / 2;

    private static float SmoothStep(float t) => t * t * (3 - 2 * t);
}
