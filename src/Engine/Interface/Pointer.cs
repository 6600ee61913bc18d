using System.Numerics;
using Engine.Graphics;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>Passes mouse and touch input to the right node. Places are in canvas units.</summary>
public sealed class Pointer
{
    private static readonly SKRect Canvas = SKRect.Create(Camera.Canvas.X, Camera.Canvas.Y);

    private readonly ViewTree _tree;
    private Click? _click;
    private Click? _key;
    private Touch? _touch;
    private Node? _owner;
    private Node? _hovered;

    internal Pointer(ViewTree tree) => _tree = tree;

    public Vector2 Place { get; private set; }

    /// <summary>When the pointer or a key last pressed anything, whether or not it had an effect. Drags don't count.</summary>
    public double PressedAt { get; private set; } = double.NegativeInfinity;

    /// <summary>Whether a button is being handled. If so, the second half of a double click on it is swallowed anyway.</summary>
    public bool IsHandlingButton { get; private set; }

    public void Press(Vector2 place)
    {
        Release(Place);
        Move(place);
        PressedAt = _tree.World.RealTime;
        var owner = NodeAt(place);
        if (owner is Button button && _click?.MeansAnother(button, place, _tree.World.RealTime) == true)
            return;
        (_touch, _owner) = (new Touch(place), owner);
        // Buttons leave the focus alone: after pressing one in a form, the player may want to keep typing.
        if (_owner is not Button)
            _tree.Focus(_owner as TextField);
        Answer(_owner, () => _owner?.OnPressed(_touch));
    }

    public void Move(Vector2 place)
    {
        var step = place - Place;
        Place = place;
        Hover(NodeAt(place));
        if (_touch is null || step == Vector2.Zero)
            return;
        (_touch.Place, _touch.Step) = (place, step);
        if (!_touch.IsDrag && _touch.Way.Length() > Touch.DragThreshold)
        {
            (_touch.IsDrag, PressedAt) = (true, double.NegativeInfinity);
            HandOver();
        }
        // A pressed button shrinks, and its edge moves away from under a still hand.
        _touch.IsOver = !_touch.IsDrag || _hovered is not null && _hovered.IsIn(_owner);
        _owner?.OnDragged(_touch);
    }

    public void Release(Vector2 place)
    {
        if (_touch is null)
            return;
        Move(place);
        var (touch, owner) = (_touch, _owner);
        (_touch, _owner) = (null, null);
        _click = touch.IsOver ? ClickOn(owner) : null;
        Answer(owner, () => owner?.OnReleased(touch));
    }

    /// <summary>Ends the touch without a click, as when the window loses the pointer.</summary>
    public void Cancel()
    {
        var owner = _owner;
        (_touch, _owner) = (null, null);
        owner?.OnTouchLost();
    }

    /// <summary>Scrolls whatever can scroll under the pointer.</summary>
    public void Wheel(float lines)
    {
        for (var node = NodeAt(Place); node is not null; node = node.Parent)
        {
            if (node.OnWheel(lines))
                return;
        }
    }

    /// <summary>Presses the button that a key stands for, ignoring hasty repeats as for clicks.</summary>
    public void Confirm(Button? button)
    {
        var now = PressedAt = _tree.World.RealTime;
        if (button is not null && _key?.MeansAnother(button, null, now) == true)
            return;
        _key = new Click(button, null, now);
        Answer(button, () => button?.Press());
    }

    /// <summary>Passes the current click on to what lies below, and swallows the second half of a double click.</summary>
    public void PassOn(Action press)
    {
        _click = new Click(null, Place, _tree.World.RealTime);
        press();
    }

    internal void Forget(Node hidden)
    {
        if (_owner == hidden)
        {
            // It vanishes under the finger; the second half of a double click was meant for it, too.
            _click = ClickOn(hidden);
            Cancel();
        }
        if (_hovered == hidden)
            Hover(null);
    }

    private Click? ClickOn(Node? owner) => owner is Button button ? new Click(button, Place, _tree.World.RealTime) : null;

    private void Answer(Node? pressed, Action act)
    {
        IsHandlingButton = pressed is Button;
        try
        {
            act();
        }
        finally
        {
            IsHandlingButton = false;
        }
    }

    private void HandOver()
    {
        for (var above = _owner?.Parent; above is not null; above = above.Parent)
        {
            if (_owner!.TakesDrag(_touch!) || !above.TakesDrag(_touch!))
                continue;
            _owner.OnTouchLost();
            _owner = above;
            above.OnPressed(_touch!);
            return;
        }
    }

    private void Hover(Node? node)
    {
        if (_hovered == node)
            return;
        var left = _hovered;
        _hovered = node;
        left?.OnHovered(false);
        node?.OnHovered(true);
    }

    private Node? NodeAt(Vector2 place)
    {
        // A control may still refer to something removed since the last frame.
        _tree.Refresh();
        var onCanvas = Vector2.Clamp(place, Vector2.Zero, Camera.Canvas - Vector2.One);
        var node = _tree.Root.Hit(onCanvas);
        // Outside the canvas, in the margins of the window, a click only reaches what fills the canvas, such as a popup's background.
        return Canvas.Contains(place.X, place.Y) || node is Button && node.RectOnCanvas().Contains(Canvas) ? node : null;
    }
}
