namespace Quorvane.Combat;

/// <summary>Hides a pooled effect once it has played, and returns it to its pool whenever it is hidden.</summary>
public sealed class EffectController : Component
{
    private float _remainingSeconds;

    /// <summary>Seconds of game time; 0 plays until the effect is hidden.</summary>
    public float Time { get; init; }

    protected override void Activated() => _remainingSeconds = Time;

    protected override void FrameStep()
    {
        if (Time > 0 && (_remainingSeconds -= World.DeltaTime) <= 0)
            Object.IsActive = false;
    }

    protected override void Deactivated()
    {
        if (Session.IsRunning)
            ObjectPoolManager.Instance.ReleaseObject(Object);
    }
}
