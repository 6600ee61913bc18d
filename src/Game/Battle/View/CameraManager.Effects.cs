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
    private float _pulse;
    private Shake? _shake;
    private double _shakeEnd;
    private Routine? _shaking;
    private Routine? _pulsing;
    private Routine? _moving;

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
        _pulsing?.Stop();
        _pulsing = StartRoutine(Pulse(addSize, holdDuration, inSpeed, outSpeed));
    }

    /// <summary>Shows another place behind the lobby.</summary>
    public void MoveToTarget(Vector3 worldPos, Action? endAction, float duration) =>
        Move(new Vector3(worldPos.X, 0, worldPos.Z - HeroOffset), endAction, duration);

    /// <summary>Pans back to the hero behind the lobby.</summary>
    public void ReturnToMiddle(float duration) => Move(Middle, null, duration);

    public void StopCameraEffects()
    {
        _shaking?.Stop();
        _pulsing?.Stop();
        _moving?.Stop();
        (_shake, _shakeEnd, _pulse, _shakeOffset) = (null, 0, 0, Vector3.Zero);
    }

    private void Move(Vector3 end, Action? endAction, float duration)
    {
        _moving?.Stop();
        _moving = StartRoutine(MoveTo(end, endAction, duration));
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
        _shaking?.Stop();
        _shaking = StartRoutine(Shaking(shake));
    }

    private IEnumerator<Wait> Shaking(Shake shake)
    {
        var seed = World.Random.Range(0, 1000);
        for (var elapsed = 0f; elapsed < shake.Duration; elapsed += World.RealDeltaTime)
        {
            while (World.TimeScale <= 0)
                yield return Wait.Frame;
            var time = (float)(World.RealTime * shake.Frequency % 100_000);
            var way = new Vector3(SmoothNoise.At(seed, time), SmoothNoise.At(seed + 1, time), 0) * ShakeWidth;
            _shakeOffset = way / Math.Max(1, way.Length()) * (shake.Power * (1 - elapsed / shake.Duration));
            yield return Wait.Frame;
        }
        (_shake, _shakeOffset) = (null, Vector3.Zero);
    }

    private IEnumerator<Wait> Pulse(float addSize, float hold, float inSpeed, float outSpeed)
    {
        for (; hold > 0; hold -= World.DeltaTime)
        {
            _pulse = Ease(_pulse, addSize, inSpeed, World.DeltaTime);
            yield return Wait.Frame;
        }
        while (MathF.Abs(_pulse) > 0.01f)
        {
            _pulse = Ease(_pulse, 0, outSpeed, World.DeltaTime);
            yield return Wait.Frame;
        }
        _pulse = 0;
    }

    private IEnumerator<Wait> MoveTo(Vector3 end, Action? endAction, float duration)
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
