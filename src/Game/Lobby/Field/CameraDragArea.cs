namespace Quorvane.Lobby;

/// <summary>Lets the player look around in the field by dragging; the camera glides on a little.</summary>
public sealed class CameraDragArea : TouchArea
{
    private const float Sensitivity = 3;
    private const float Damping = 5;
    private const float Slowest = 0.01f;

    private Vector2 _drag;
    private Vector2 _speed;
    private bool _isDragging;

    public CameraDragArea()
    {
        Pressed = _ => (_isDragging, _drag) = (true, Vector2.Zero);
        Dragged = touch => _drag += new Vector2(touch.Step.X, -touch.Step.Y) * Sensitivity;
        Released = () => _isDragging = false;
    }

    protected override void OnStep(float seconds)
    {
        if (!_isDragging && _speed == Vector2.Zero)
            return;
        if (_isDragging)
            (_speed, _drag) = (_drag, Vector2.Zero);
        else if (_speed.Length() > Slowest)
            _speed *= 1 - Math.Min(1, seconds * Damping);
        else
            _speed = Vector2.Zero;
        CameraManager.Instance?.SetDragVelocity(new Vector3(_speed, 0) * seconds);
    }
}
