namespace Quorvane.Lobby;

/// <summary>Lets the player look around in the field: the ground stays under his finger, and glides on a little.</summary>
public sealed class CameraDragArea : TouchArea
{
    private const float Damping = 5;
    private const float MinSpeed = 0.05f;

    /// <summary>How much the latest frame counts for the speed with which the ground is let go.</summary>
    private const float Latest = 0.4f;

    private Vector3 _way;
    private Vector3 _speed;
    private bool _isDragging;

    public CameraDragArea()
    {
        Pressed = _ => (_isDragging, _way, _speed) = (true, Vector3.Zero, Vector3.Zero);
        Dragged = Drag;
        Released = () => _isDragging = false;
    }

    protected override void OnStep(float seconds)
    {
        if (_isDragging)
        {
            _speed = Vector3.Lerp(_speed, _way / Math.Max(seconds, 0.004f), Latest);
            _way = Vector3.Zero;
            return;
        }
        // Only a finger holds up a camera that is led elsewhere.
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
        var way = camera.MainCamera.GroundAt(touch.Place - touch.Step) - camera.MainCamera.GroundAt(touch.Place);
        _way += way;
        camera.Drag(way);
    }
}
