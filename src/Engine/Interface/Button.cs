using System.Numerics;

namespace Engine.Interface;

/// <summary>Something to press. What lies on it lies side by side in its middle.</summary>
public class Button : Flow
{
    private const float RepeatDelay = 0.5f;
    private const float MinTouchSize = 84;

    private const float HoverTime = 80;

    /// <summary>By so many units the edge of a button under the mouse moves outwards, however large it is.</summary>
    internal const float HoverGrowth = 7;

    private bool _isEnabled = true;
    private double _closedUntil = double.NegativeInfinity;
    private float _held;
    private bool _hasRepeated;

    public Button(Action? clicked = null) : base(isRow: true) => (Clicked, Along) = (clicked, Side.Middle);

    public Action? Clicked { get; set; }

    public bool IsEnabled
    {
        get
        {
            ReadNow();
            return _isEnabled;
        }
        set
        {
            _isEnabled = value;
            if (!value)
                OnTouchLost();
        }
    }

    /// <summary>Clicks again and again while held.</summary>
    public bool Repeats { get; set; }

    /// <summary>How many seconds lie between the clicks of a held button.</summary>
    public float RepeatInterval { get; set; } = 0.02f;

    /// <summary>Whether the present click only goes on with what the same hold has begun.</summary>
    public bool IsRepeating { get; private set; }

    /// <summary>After a click others are ignored for so many seconds, so that a nervous finger doesn't buy twice.</summary>
    public float Guard { get; set; }

    /// <summary>For so many seconds quick clicks that follow at its place are still meant for it, whatever has come up there.</summary>
    public float? Echo { get; set; }

    /// <summary>Asked before each click; false swallows it. Locks answer here, with a notice that says why.</summary>
    public Func<bool>? MayClick { get; set; }

    /// <summary>Whether <see cref="MayClick"/> has swallowed the last click.</summary>
    public bool HasRefused { get; private set; }

    public bool IsDown { get; private set; }
    public bool IsOver { get; private set; }

    /// <summary>Since when it has been there.</summary>
    internal double ShownAt { get; private set; }

    /// <summary>What a finger would do here. True when the click went through.</summary>
    public bool Press()
    {
        if (!IsEnabled || !IsShown)
            return false;
        return ClickAndReport();
    }

    /// <summary>Ends a hold, as when there is nothing more to repeat.</summary>
    public void LetGo() => OnTouchLost();

    internal override bool Catches(Vector2 point)
    {
        var spare = Vector2.Max(Vector2.Zero, (new Vector2(MinTouchSize) - new Vector2(Width, Height)) / 2);
        return IsInside(point)
            || point.X >= -spare.X && point.Y >= -spare.Y && point.X < Width + spare.X && point.Y < Height + spare.Y && !IsOnNeighbour(point);
    }

    /// <summary>Small buttons side by side don't take each other's clicks; one that lies on a large button keeps its room.</summary>
    private bool IsOnNeighbour(Vector2 point)
    {
        var place = ToCanvas(point);
        for (var i = 0; i < Parent?.Children.Count; i++)
        {
            if (Parent.Children[i] is Button { IsVisible: true } other && other != this && Math.Min(other.Width, other.Height) < MinTouchSize
                && other.IsInside(other.FromCanvas(place)))
                return true;
        }
        return false;
    }

    /// <summary>Rises a little towards the mouse.</summary>
    internal override void OnHovered(bool isOver)
    {
        IsOver = isOver && IsEnabled;
        if (!IsDown && IsShown)
            MoveFace(HoverTime, Easing.CubicOut, RestScale, 0);
    }

    internal override void OnPressed(Touch touch)
    {
        if (!IsEnabled)
            return;
        (IsDown, _held, _hasRepeated) = (true, 0, false);
        MoveFace(60, Easing.CubicOut, 0.95f, 6);
    }

    internal override void OnDragged(Touch touch)
    {
        if (!touch.IsOver)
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
            MoveFace(120, Easing.BackOut, RestScale, 0);
    }

    protected override void OnStep(float seconds)
    {
        if (!IsDown || !Repeats)
            return;
        // A hold may end within a click: the button can close its own screen.
        for (_held += seconds; IsDown && IsEnabled && _held >= RepeatDelay; _held -= RepeatInterval)
        {
            (IsRepeating, _hasRepeated) = (_hasRepeated, true);
            if (!Click())
                IsDown = false;
        }
        IsRepeating = false;
    }

    protected override void OnShown() => ShownAt = Tree!.World.RealTime;

    protected override void OnHidden()
    {
        (IsDown, IsOver) = (false, false);
        (Scale, Shift) = (Vector2.One, Vector2.Zero);
    }

    private bool ClickAndReport()
    {
        // The click may take the button away.
        var tree = Tree!;
        var isDone = Click();
        tree.Report(this);
        return isDone;
    }

    private bool Click()
    {
        var now = Tree!.World.RealTime;
        if (now < _closedUntil)
            return false;
        HasRefused = MayClick?.Invoke() == false;
        if (HasRefused)
            return false;
        _closedUntil = now + Guard;
        OnClicked();
        return true;
    }

    private protected virtual void OnClicked() => Clicked?.Invoke();

    private float RestScale => IsOver ? 1 + 2 * HoverGrowth / Math.Max(Width, 2 * MinTouchSize) : 1;

    private void MoveFace(float milliseconds, Easing easing, float scale, float down)
    {
        var (oldScale, oldDown) = (Scale.X, Shift.Y);
        Animate(milliseconds, easing, way =>
        {
            Scale = new Vector2(float.Lerp(oldScale, scale, way));
            Shift = new Vector2(0, float.Lerp(oldDown, down, way));
        });
    }
}
