namespace Quorvane.Lobby;

/// <summary>Drags the camera over the field: the ground follows the finger, then glides to a stop.</summary>
public sealed class CameraDragArea : TouchArea
{
    private const float Damping = 5;
    private const float MinSpeed = 0.05f;

    /// <summary>How fast the release speed follows the finger, per second.</summary>
    private const float VelocitySmoothing = 30;

    private Vector3 _movement;
    private Vector3 _velocity;
    private bool _isDragging;

    public CameraDragArea()
    {
        Pressed = _ => (_isDragging, _movement, _velocity) = (true, Vector3.Zero, Vector3.Zero);
        Dragged = Drag;
        Released = () => _isDragging = false;
    }

    protected override void OnStep(float seconds)
    {
        if (_isDragging)
        {
            _velocity = Vector3.Lerp(_velocity, _movement / Math.Max(seconds, 0.004f), 1 - MathF.Exp(-VelocitySmoothing * seconds));
            _movement = Vector3.Zero;
            return;
        }
        // Gliding must not disturb a camera move in progress.
        if (CameraManager.Instance is { IsPanning: true })
            _velocity = Vector3.Zero;
        if (_velocity.Length() < MinSpeed)
            return;
        CameraManager.Instance?.Drag(_velocity * seconds);
        _velocity *= MathF.Exp(-Damping * seconds);
    }

    protected override void OnHidden() => _velocity = Vector3.Zero;

    private void Drag(Touch touch)
    {
        if (CameraManager.Instance is not { } camera)
            return;
        var movement = camera.MainCamera.GroundAt(touch.Position - touch.Delta) - camera.MainCamera.GroundAt(touch.Position);
        _movement += movement;
        camera.Drag(movement);
    }
}
