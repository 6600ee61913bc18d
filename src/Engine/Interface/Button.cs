using System.Numerics;

namespace Engine.Interface;

/// <summary>Something to press. Its children are centered side by side.</summary>
public class Button : Flow
{
    private const float RepeatDelay = 0.5f;
    private const float MinTouchSize = 84;

    private const float HoverTime = 0.08f;

    /// <summary>How many units the left and right edges of a button move outwards under the mouse; less on narrow ones.</summary>
    internal const float HoverGrowth = 7;

    private bool _isEnabled = true;
    private double _cooldownEnd = double.NegativeInfinity;
    private float _heldSeconds;
    private bool _hasRepeated;
    private Tween? _motion;

    public Button(Action? clicked = null) : base(isRow: true) => (Clicked, Along) = (clicked, Align.Middle);

    public Action? Clicked { get; set; }

    public bool IsEnabled
    {
        get
        {
            UpdateBindings();
            return _isEnabled;
        }
        set
        {
            _isEnabled = value;
            if (!value)
                OnTouchLost();
        }
    }

    /// <summary>How many seconds lie between the clicks of a held button; null if it clicks only once.</summary>
    public float? RepeatInterval { get; set; }

    /// <summary>Whether the current click is a repeat within the same hold.</summary>
    public bool IsRepeating { get; private set; }

    /// <summary>Seconds after a click in which others are ignored, so that a nervous finger doesn't buy twice.</summary>
    public float ClickCooldown { get; set; }

    /// <summary>Seconds in which quick clicks at the same position still count as meant for it, whatever has appeared there.</summary>
    public float? ReactionTime { get; set; }

    /// <summary>Asked before each click; false swallows it. Locked features explain themselves here.</summary>
    public Func<bool>? MayClick { get; set; }

    /// <summary>Whether <see cref="MayClick"/> has swallowed the last click.</summary>
    public bool HasRefused { get; private set; }

    public bool IsDown { get; private set; }
    public bool IsHovered { get; private set; }

    /// <summary>When it was last shown.</summary>
    internal double ShownAt { get; private set; }

    /// <summary>Clicks as a finger would. True when the click went through.</summary>
    public bool Press()
    {
        if (!IsEnabled || !IsShown)
            return false;
        return ClickAndReport();
    }

    /// <summary>Ends a hold, such as when nothing is left to repeat.</summary>
    public void EndHold() => OnTouchLost();

    internal override bool Catches(Vector2 point)
    {
        var margin = Vector2.Max(Vector2.Zero, (new Vector2(MinTouchSize) - new Vector2(Width, Height)) / 2);
        return IsInside(point)
            || point.X >= -margin.X && point.Y >= -margin.Y && point.X < Width + margin.X && point.Y < Height + margin.Y && !IsCloserToNeighbor(point);
    }

    /// <summary>Small neighbors don't take each other's clicks; a small button on a large one keeps its extra touch area.</summary>
    private bool IsCloserToNeighbor(Vector2 point)
    {
        var (canvasPoint, distance) = (ToCanvas(point), DistanceTo(point));
        for (var i = 0; i < Parent?.Children.Count; i++)
        {
            if (Parent.Children[i] is Button { IsVisible: true } neighbor && neighbor != this && Math.Min(neighbor.Width, neighbor.Height) < MinTouchSize
                && neighbor.DistanceTo(neighbor.FromCanvas(canvasPoint)) < distance)
                return true;
        }
        return false;
    }

    private float DistanceTo(Vector2 point) => Vector2.Distance(point, Vector2.Clamp(point, Vector2.Zero, new Vector2(Width, Height)));

    /// <summary>Grows a little under the mouse.</summary>
    internal override void OnHovered(bool isHovered)
    {
        IsHovered = isHovered && IsEnabled;
        if (!IsDown && IsShown)
            AnimateTo(HoverTime, Easing.CubicOut, RestScale, 0);
    }

    internal override void OnPressed(Touch touch)
    {
        if (!IsEnabled)
            return;
        (IsDown, _heldSeconds, _hasRepeated) = (true, 0, false);
        AnimateTo(0.06f, Easing.CubicOut, 0.95f, 6);
    }

    internal override void OnDragged(Touch touch)
    {
        if (!touch.IsOverTarget)
            OnTouchLost();
    }

    internal override void OnReleased(Touch touch)
    {
        if (!IsDown)
            return;
        OnTouchLost();
        if (_hasRepeated)
            Tree!.Report(this);
        else
            ClickAndReport();
    }

    internal override void OnTouchLost()
    {
        if (!IsDown)
            return;
        IsDown = false;
        if (IsShown)
            AnimateTo(0.12f, Easing.BackOut, RestScale, 0);
    }

    protected override void OnStep(float seconds)
    {
        if (!IsDown || RepeatInterval is not { } interval)
            return;
        // A click may end the hold: the button can close its own screen.
        for (_heldSeconds += seconds; IsDown && IsEnabled && _heldSeconds >= RepeatDelay; _heldSeconds -= interval)
        {
            (IsRepeating, _hasRepeated) = (_hasRepeated, true);
            if (!Click())
                EndHold();
        }
        IsRepeating = false;
    }

    protected override void OnShown() => ShownAt = Tree!.World.RealTime;

    protected override void OnHidden()
    {
        (IsDown, IsHovered) = (false, false);
        (Scale, Shift) = (Vector2.One, Vector2.Zero);
    }

    private bool ClickAndReport()
    {
        // The click may remove the button.
        var tree = Tree!;
        var isDone = Click();
        tree.Report(this);
        return isDone;
    }

    private bool Click()
    {
        var now = Tree!.World.RealTime;
        if (now < _cooldownEnd)
            return false;
        HasRefused = MayClick?.Invoke() == false;
        if (HasRefused)
            return false;
        _cooldownEnd = now + ClickCooldown;
        OnClicked();
        return true;
    }

    private protected virtual void OnClicked() => Clicked?.Invoke();

    private float RestScale => IsHovered ? 1 + 2 * HoverGrowth / Math.Max(Width, 2 * MinTouchSize) : 1;

    private void AnimateTo(float seconds, Easing easing, float scale, float shiftY)
    {
        // Otherwise the one that ends last would win, not the latest.
        _motion?.Stop();
        var (oldScale, oldShiftY) = (Scale.X, Shift.Y);
        _motion = Animate(seconds, easing, progress =>
        {
            Scale = new Vector2(float.Lerp(oldScale, scale, progress));
            Shift = new Vector2(0, float.Lerp(oldShiftY, shiftY, progress));
        });
    }
}
