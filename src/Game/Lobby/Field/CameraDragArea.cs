namespace Quorvane.Lobby;

/// <summary>Drags the camera over the field: the ground follows the finger, then glides to a stop.</summary>
public sealed class CameraDragArea : TouchArea
{
    private const float Damping = 5;
    private const float MinSpeed = 0.05f;

    /// <summary>Weight of the latest frame in the release speed.</summary>
    private const float LatestWeight = 0.4f;

    private Vector3 _movement;
    private Vector3 _speed;
    private bool _isDragging;

    public CameraDragArea()
    {
        Pressed = _ => (_isDragging, _movement, _speed) = (true, Vector3.Zero, Vector3.Zero);
        Dragged = Drag;
        Released = () => _isDragging = false;
    }

    protected override void OnStep(float seconds)
    {
        if (_isDragging)
        {
            _speed = Vector3.Lerp(_speed, _movement / Math.Max(seconds, 0.004f), LatestWeight);
            _movement = Vector3.Zero;
            return;
        }
        // Gliding must not disturb a camera move in progress.
        if (CameraManager.Instance is { IsPanning: true })
            _speed = Vector3.Zero;
        if (_speed.Length() < MinSpeed)
            return;
        CameraManager.Instance?.Drag(_speed * seconds);
        _speed *= MathF.Exp(-Damping * seconds);
    }

    protected override void OnHidden() => _speed = Vector3.Zero;

    private void Drag(Touch touch)
    {
        if (CameraManager.Instance is not { } camera)
            return;
        var movement = camera.MainCamera.GroundAt(touch.Position - touch.Delta) - camera.MainCamera.GroundAt(touch.Position);
        _movement += movement;
        camera.Drag(movement);
    }
}
