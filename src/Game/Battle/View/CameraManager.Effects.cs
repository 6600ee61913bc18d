namespace Quorvane.Battle;

// Shakes and short zooms. A weaker shake never interrupts a stronger one.
public sealed partial class CameraManager
{
    private const float ShakeWidth = 5;

    private static readonly Dictionary<CameraEffectType, Shake> Shakes = new()
    {
        [CameraEffectType.LightHit] = new(0.08f, 0.035f, 1, 0.08f, 45),
        [CameraEffectType.CriticalHit] = new(0.10f, 0.07f, 2, 0.12f, 55),
        [CameraEffectType.HeavyImpact] = new(0.16f, 0.24f, 3, 0.18f, 45),
        [CameraEffectType.MassKill] = new(0.16f, 0.24f, 3, 0.18f, 45),
        [CameraEffectType.Lightning] = new(0.12f, 0.13f, 4, 0.18f, 70),
        [CameraEffectType.PlayerHit] = new(0.18f, 0.16f, 5, 0.25f, 45),
        [CameraEffectType.Explosion] = new(0.1f, 0.3f, 1, 0.05f, 45),
        [CameraEffectType.BigSkill] = new(0.1f, 0.2f, 1, 0.05f, 45),
    };

    private readonly Dictionary<int, double> _lastShakes = [];
    private Vector3 _shakeOffset;
    private float _zoomOffset;
    private Shake? _shake;
    private double _shakeEnd;
    private Routine? _shakeRoutine;
    private Routine? _zoomRoutine;
    private Routine? _panRoutine;

    public void ShakeCamera(float duration, float power) => RequestShake(new Shake(duration, power, 1, 0.05f, 45));

    public void PlayExplosion() => PlayCameraEffect(CameraEffectType.Explosion);

    public void PlayCameraEffect(CameraEffectType type)
    {
        if (Shakes.TryGetValue(type, out var shake))
            RequestShake(shake);
        else if (type == CameraEffectType.LookTargetStop)
            ClearLookTarget(false);
        else if (type is CameraEffectType.ZoomInOnly)
            RequestZoom(-1, 0.18f, 15, 7);
        else if (type is CameraEffectType.ZoomOutOnly)
            RequestZoom(1.5f, 0.25f, 10, 6);
    }

    /// <summary>Shows more or less of the field for a moment.</summary>
    public void RequestZoom(float addSize, float holdDuration, float inSpeed, float outSpeed)
    {
        _zoomRoutine?.Stop();
        _zoomRoutine = StartRoutine(PulseZoom(addSize, holdDuration, inSpeed, outSpeed));
    }

    /// <summary>Shows another place behind the lobby.</summary>
    public void MoveToTarget(Vector3 worldPos, Action? endAction, float duration) =>
        Pan(new Vector3(worldPos.X, 0, worldPos.Z - HeroOffset), endAction, duration);

    /// <summary>Pans back to the hero behind the lobby.</summary>
    public void ReturnToMiddle(float duration) => Pan(IdleRigPosition, null, duration);

    public void StopCameraEffects()
    {
        _shakeRoutine?.Stop();
        _zoomRoutine?.Stop();
        _panRoutine?.Stop();
        (_shake, _shakeEnd, _zoomOffset, _shakeOffset) = (null, 0, 0, Vector3.Zero);
    }

    private void Pan(Vector3 end, Action? endAction, float duration)
    {
        _panRoutine?.Stop();
        _panRoutine = StartRoutine(PanRoutine(end, endAction, duration));
    }

    private void RequestShake(Shake shake)
    {
        // The lobby's endless fight would shake what players read.
        if (BattleManager.Instance is { BattleContents: BattleContents.IdleStage })
            return;
        var now = World.RealTime;
        if (shake.Duration <= 0 || shake.Power <= 0 || _lastShakes.TryGetValue(shake.Priority, out var last) && now - last < shake.Cooldown
            || _shake is { } running && running.Priority > shake.Priority && now < _shakeEnd)
            return;
        _lastShakes[shake.Priority] = now;
        (_shake, _shakeEnd) = (shake, now + shake.Duration);
        _shakeRoutine?.Stop();
        _shakeRoutine = StartRoutine(ShakeRoutine(shake));
    }

    private IEnumerator<Wait> ShakeRoutine(Shake shake)
    {
        var seed = World.Random.Range(0, 1000);
        for (var elapsed = 0f; elapsed < shake.Duration; elapsed += World.RealDeltaTime)
        {
            while (World.TimeScale <= 0)
                yield return Wait.Frame;
            var time = (float)(World.RealTime * shake.Frequency % 100_000);
            var offset = new Vector3(SmoothNoise.At(seed, time), SmoothNoise.At(seed + 1, time), 0) * ShakeWidth;
            _shakeOffset = offset / Math.Max(1, offset.Length()) * (shake.Power * (1 - elapsed / shake.Duration));
            yield return Wait.Frame;
        }
        (_shake, _shakeOffset) = (null, Vector3.Zero);
    }

    private IEnumerator<Wait> PulseZoom(float addSize, float holdDuration, float inSpeed, float outSpeed)
    {
        for (; holdDuration > 0; holdDuration -= World.DeltaTime)
        {
            _zoomOffset = Ease(_zoomOffset, addSize, inSpeed, World.DeltaTime);
            yield return Wait.Frame;
        }
        while (MathF.Abs(_zoomOffset) > 0.01f)
        {
            _zoomOffset = Ease(_zoomOffset, 0, outSpeed, World.DeltaTime);
            yield return Wait.Frame;
        }
        _zoomOffset = 0;
    }

    private IEnumerator<Wait> PanRoutine(Vector3 end, Action? endAction, float duration)
    {
        var start = Object.Position;
        for (var elapsed = 0f; elapsed < duration; elapsed += World.DeltaTime)
        {
            Object.Position = Vector3.Lerp(start, end, 1 - MathF.Pow(1 - elapsed / duration, 3));
            yield return Wait.Frame;
        }
        Object.Position = end;
        endAction?.Invoke();
    }

    /// <param name="Duration">Real seconds.</param>
    /// <param name="Power">World units at the beginning.</param>
    /// <param name="Priority">Higher ones go first.</param>
    /// <param name="Cooldown">Real seconds until the next one of the same priority.</param>
    /// <param name="Frequency">Changes of direction a second.</param>
    private readonly record struct Shake(float Duration, float Power, int Priority, float Cooldown, float Frequency);
}
