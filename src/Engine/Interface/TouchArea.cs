using System.Numerics;

namespace Engine.Interface;

/// <summary>An area that reports raw presses and drags, such as a joystick or a board for swiping.</summary>
public class TouchArea : Node
{
    public Action<Touch>? Pressed { get; set; }
    public Action<Touch>? Dragged { get; set; }

    /// <summary>Also called when the touch was lost.</summary>
    public Action? Released { get; set; }

    /// <summary>Also gets drags that began on a button lying on it; that button then isn't clicked.</summary>
    public bool InterceptsDrags { get; set; }

    internal override bool Catches(Vector2 point) => IsInside(point);

    internal override bool ClaimsDrag(Touch touch) => InterceptsDrags;

    internal override void OnPressed(Touch touch) => Pressed?.Invoke(touch);

    internal override void OnDragged(Touch touch) => Dragged?.Invoke(touch);

    internal override void OnReleased(Touch touch) => Released?.Invoke();

    internal override void OnTouchLost() => Released?.Invoke();
}
