namespace Quorvane.Combat;

/// <summary>Hides a pooled effect when it has played, and gives it back to its pool whenever it is hidden.</summary>
public sealed class EffectController : Component
{
    private float _left;

    /// <summary>Seconds of game time; 0 stays until somebody hides it.</summary>
    public float Time { get; init; }

    protected override void Activated() => _left = Time;

    protected override void FrameStep()
    {
        if (Time > 0 && (_left -= World.DeltaTime) <= 0)
            Object.IsActive = false;
    }

    protected override void Deactivated()
    {
        if (Session.IsRunning)
            ObjectPoolManager.Instance.ReleaseObject(Object);
    }
}
