using System.Numerics;
using Engine.Graphics;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>Passes mouse and touch input to the right node. Positions are in canvas units.</summary>
public sealed class Pointer
{
    private static readonly SKRect CanvasBounds = SKRect.Create(Camera.Canvas.X, Camera.Canvas.Y);

    private readonly NodeTree _tree;
    private Click? _lastClick;
    private Click? _lastKeyClick;
    private Touch? _touch;
    private Node? _owner;
    private Node? _hovered;

    internal Pointer(NodeTree tree) => _tree = tree;

    public Vector2 Position { get; private set; }

    /// <summary>When the pointer or a key last pressed anything, whether or not it had an effect. Drags don't count.</summary>
    public double PressedAt { get; private set; } = double.NegativeInfinity;

    /// <summary>Whether a button is being handled. If so, the second half of a double click on it is swallowed anyway.</summary>
    public bool IsHandlingButton { get; private set; }

    public void Press(Vector2 position)
    {
        Release(Position);
        _tree.InputMethod.Finish();
        Move(position);
        PressedAt = _tree.World.RealTime;
        var owner = NodeAt(position);
        for (var ancestor = owner?.Parent; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (ancestor is Scroll list && list.Catch())
                owner = list;
        }
        if (owner is Button button && _lastClick?.Swallows(button, position, _tree.World.RealTime) == true)
            return;
        (_touch, _owner) = (new Touch(position), owner);
        // Buttons leave the focus alone: after pressing one in a form, the player may want to keep typing.
        if (_owner is not Button)
            _tree.Focus(_owner as TextField);
        Handle(_owner, () => _owner?.OnPressed(_touch));
    }

    public void Move(Vector2 position)
    {
        var delta = position - Position;
        Position = position;
        Hover(NodeAt(position));
        if (_touch is null || delta == Vector2.Zero)
            return;
        (_touch.Position, _touch.Delta) = (position, delta);
        if (!_touch.IsDrag && _touch.Offset.Length() > Touch.DragThreshold)
        {
            (_touch.IsDrag, PressedAt) = (true, double.NegativeInfinity);
            TransferDrag();
        }
        // A pressed button shrinks, and its edge moves away from under a still hand.
        _touch.IsOverTarget = !_touch.IsDrag || _hovered is not null && _hovered.IsIn(_owner);
        _owner?.OnDragged(_touch);
    }

    public void Release(Vector2 position)
    {
        if (_touch is null)
            return;
        Move(position);
        // Moving refreshes the tree, which may have hidden the pressed node.
        if (_touch is not { } touch)
            return;
        var owner = _owner;
        (_touch, _owner) = (null, null);
        _lastClick = touch.IsOverTarget ? ClickOn(owner) : null;
        Handle(owner, () => owner?.OnReleased(touch));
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
        for (var node = NodeAt(Position); node is not null; node = node.Parent)
        {
            if (node.OnWheel(lines))
                return;
        }
    }

    /// <summary>Presses the button that a key stands for, ignoring hasty repeats as for clicks.</summary>
    public void Confirm(Button? button)
    {
        var now = PressedAt = _tree.World.RealTime;
        if (button is not null && _lastKeyClick?.Swallows(button, null, now) == true)
            return;
        _lastKeyClick = new Click(button, null, now);
        Handle(button, () => button?.Press());
    }

    /// <summary>Passes the current click on to what lies below, and swallows the second half of a double click.</summary>
    public void PassOn(Action press)
    {
        _lastClick = new Click(null, Position, _tree.World.RealTime);
        press();
    }

    internal void OnNodeHidden(Node hidden)
    {
        EndTouchOn(hidden);
        if (_hovered == hidden)
            Hover(null);
    }

    /// <summary>Ends the touch of whatever vanishes under the finger, such as a button in a window that closes by itself.</summary>
    internal void EndTouchOn(Node branch)
    {
        if (_owner?.IsIn(branch) != true)
            return;
        // The second half of a double click was meant for it, too.
        _lastClick = ClickOn(_owner);
        Cancel();
    }

    private Click? ClickOn(Node? owner) => owner is Button button ? new Click(button, Position, _tree.World.RealTime) : null;

    private void Handle(Node? pressed, Action action)
    {
        IsHandlingButton = pressed is Button;
        try
        {
            action();
        }
        finally
        {
            IsHandlingButton = false;
        }
    }

    private void TransferDrag()
    {
        for (var ancestor = _owner?.Parent; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (_owner!.ClaimsDrag(_touch!) || !ancestor.ClaimsDrag(_touch!))
                continue;
            _owner.OnTouchLost();
            _owner = ancestor;
            ancestor.OnPressed(_touch!);
            return;
        }
    }

    private void Hover(Node? node)
    {
        if (_hovered == node)
            return;
        var previous = _hovered;
        _hovered = node;
        previous?.OnHovered(false);
        node?.OnHovered(true);
    }

    private Node? NodeAt(Vector2 position)
    {
        // A control may still refer to something removed since the last frame.
        _tree.Refresh();
        var clamped = Vector2.Clamp(position, Vector2.Zero, Camera.Canvas - Vector2.One);
        var node = _tree.Root.HitTest(clamped);
        // Outside the canvas, in the margins of the window, a click only reaches what fills the canvas, such as a popup's background.
        return CanvasBounds.Contains(position.X, position.Y) || node is Button && node.RectOnCanvas().Contains(CanvasBounds) ? node : null;
    }
}
