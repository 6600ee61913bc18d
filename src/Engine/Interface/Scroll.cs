using System.Numerics;
using Engine.Text;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>A window onto larger content, moved by dragging, by the wheel or from code. Other children stay in place.</summary>
public class Scroll : Node
{
    private const float Friction = 0.05f;

    /// <summary>How fast the speed follows the hand, per second, so that a flick feels the same at any frame rate.</summary>
    private const float VelocitySmoothing = 30;

    /// <summary>Units per second up to which a player can choose what to press in a rolling list.</summary>
    private const float MaxClickSpeed = 300;

    private const float WheelStep = 120;

    /// <summary>Less than this beyond the edge isn't worth an arrow.</summary>
    private const float ArrowThreshold = 12;

    private const float ArrowInset = 26;

    /// <summary>How far a part of the content may draw outside its bounds.</summary>
    private const float MaxOverflow = 300;

    private Vector2 _offset;
    private Vector2 _velocity;
    private Vector2 _draggedDistance;
    private float _barOpacity;
    private Touch? _touch;

    public Scroll(Node content)
    {
        IsClipped = true;
        Content = content;
        Add(content);
    }

    public Node Content { get; }
    public bool IsVertical { get; set; } = true;
    public bool IsHorizontal { get; set; }

    /// <summary>When off, only code can scroll.</summary>
    public bool IsEnabled { get; set; } = true;

    /// <summary>Draws an arrow where the content continues out of view; needed where the edge falls between two items.</summary>
    public bool ShowsArrows { get; set; }

    /// <summary>Keeps its offset while it is hidden.</summary>
    public bool KeepsOffset { get; set; }

    /// <summary>The maximum height of a scroll that is as high as its content.</summary>
    public float MaxHeight { get; set; } = float.PositiveInfinity;

    public event Action? Scrolled;
    public event Action? DragStarted;

    /// <summary>How far the content is pushed up and to the left.</summary>
    public Vector2 Offset
    {
        get => _offset;
        set
        {
            var offset = Vector2.Clamp(value, Vector2.Zero, MaxOffset);
            if (offset == _offset)
                return;
            _offset = offset;
            _barOpacity = 1;
            Content.Shift = -offset;
            Scrolled?.Invoke();
        }
    }

    public Vector2 MaxOffset => Vector2.Max(Vector2.Zero, new Vector2(Content.Width - Width, Content.Height - Height));

    /// <summary>From 0 at the start to 1 at the end.</summary>
    public float Progress
    {
        get => IsVertical ? Fraction(_offset.Y, MaxOffset.Y) : Fraction(_offset.X, MaxOffset.X);
        set => Offset = MaxOffset * value;
    }

    /// <summary>Jumps to that progress, even in a list that has only just been filled.</summary>
    public void JumpTo(float progress)
    {
        Tree?.LayOut();
        Progress = progress;
    }

    public void StopVelocity() => _velocity = Vector2.Zero;

    /// <summary>Stops a rolling list under the finger; true if it was too fast for a click on what it holds.</summary>
    internal bool Catch()
    {
        var isFast = _velocity.Length() > MaxClickSpeed;
        StopVelocity();
        return isFast;
    }

    /// <summary>Whether a part of the content is too far outside the window to show anything in it.</summary>
    internal bool IsFarFromView(Node node) =>
        node.Parent == Content && !SKRect.Inflate(SKRect.Create(_offset.X, _offset.Y, Width, Height), MaxOverflow, MaxOverflow).IntersectsWith(node.Bounds);

    /// <summary>Scrolls a node within the content to the middle, at once or smoothly.</summary>
    public void ShowInMiddle(Node node, float seconds = 0)
    {
        Tree?.LayOut();
        var bounds = node.RectOn(Content);
        MoveTo(new Vector2(bounds.MidX - Width / 2, bounds.MidY - Height / 2), seconds);
    }

    public void MoveTo(Vector2 offset, float seconds = 0)
    {
        Tree?.LayOut();
        StopVelocity();
        var from = _offset;
        var to = Vector2.Clamp(offset, Vector2.Zero, MaxOffset);
        if (seconds > 0)
            Animate(seconds, Easing.CubicOut, progress => Offset = Vector2.Lerp(from, to, progress));
        else
            Offset = to;
    }

    /// <summary>Room for buttons as wide as the list to grow under the mouse.</summary>
    private protected override Vector2 ClipMargin => new(IsHorizontal ? 0 : Button.HoverGrowth, IsVertical ? 0 : Button.HoverGrowth);

    protected override Vector2 MeasureContent(float maxWidth)
    {
        var size = Content.Measure(IsHorizontal ? float.PositiveInfinity : maxWidth);
        return size with { Y = Math.Min(size.Y, MaxHeight) };
    }

    protected override void ArrangeChildren()
    {
        var size = Content.Measure(IsHorizontal ? float.PositiveInfinity : Width);
        Content.Arrange(SKRect.Create(0, 0, IsHorizontal ? Math.Max(size.X, Width) : Width, IsVertical ? Math.Max(size.Y, Height) : Height));
        _offset = Vector2.Clamp(_offset, Vector2.Zero, MaxOffset);
        Content.Shift = -_offset;
        foreach (var child in ChildList)
        {
            if (child != Content && child.IsVisible)
                child.Arrange(child.BoundsIn(new Vector2(Width, Height)));
        }
    }

    protected override void OnStep(float seconds)
    {
        _barOpacity = Math.Max(0, _barOpacity - seconds * 2);
        if (_touch is not null)
        {
            // The speed fades while the hand rests.
            _velocity = Vector2.Lerp(_velocity, _draggedDistance / Math.Max(seconds, 0.004f), 1 - MathF.Exp(-VelocitySmoothing * seconds));
            _draggedDistance = Vector2.Zero;
            return;
        }
        if (_velocity == Vector2.Zero)
            return;
        var previousOffset = Offset;
        Offset -= _velocity * seconds;
        _velocity *= MathF.Pow(Friction, seconds);
        if (_velocity.Length() < 20 || Offset == previousOffset)
            StopVelocity();
    }

    /// <summary>Starts from the beginning when shown again.</summary>
    protected override void OnHidden()
    {
        StopVelocity();
        (_touch, _barOpacity) = (null, 0);
        if (!KeepsOffset)
            (_offset, Content.Shift) = (default, default);
    }

    protected override void DrawOver(Painter painter)
    {
        if (ShowsArrows)
            DrawArrows(painter);
        if (!IsVertical || _barOpacity <= 0 || MaxOffset.Y <= 0)
            return;
        var length = Math.Max(40, Height * Height / Content.Height);
        var top = (Height - length) * Progress;
        painter.CanvasFor(SKRect.Create(Width - 10, top, 6, length), HashCode.Combine(_barOpacity)).DrawRoundRect(Width - 10, top, 6, length, 3, 3,
            painter.PaintFor(new SKColor(255, 255, 255, (byte)(110 * Math.Min(1, _barOpacity * 2)))));
    }

    internal override bool Catches(Vector2 point) => IsInside(point);

    internal override bool ClaimsDrag(Touch touch)
    {
        var isSideways = Math.Abs(touch.Offset.X) > Math.Abs(touch.Offset.Y);
        return IsEnabled && (isSideways ? IsHorizontal && MaxOffset.X > 0 : IsVertical && MaxOffset.Y > 0);
    }

    internal override void OnPressed(Touch touch)
    {
        StopVelocity();
        (_touch, _draggedDistance) = (touch, Vector2.Zero);
        if (touch.IsDrag)
            DragStarted?.Invoke();
    }

    internal override void OnDragged(Touch touch)
    {
        if (!IsEnabled)
            return;
        var delta = new Vector2(IsHorizontal ? touch.Delta.X : 0, IsVertical ? touch.Delta.Y : 0);
        Offset -= delta;
        _draggedDistance += delta;
    }

    internal override void OnReleased(Touch touch) => _touch = null;

    internal override void OnTouchLost()
    {
        StopVelocity();
        _touch = null;
    }

    protected internal override bool OnWheel(float lines)
    {
        var maxOffset = IsVertical ? MaxOffset.Y : MaxOffset.X;
        if (!IsEnabled || maxOffset <= 0)
            return false;
        StopVelocity();
        Offset -= IsVertical ? new Vector2(0, lines * WheelStep) : new Vector2(lines * WheelStep, 0);
        return true;
    }

    private void DrawArrows(Painter painter)
    {
        var (before, after) = (_offset, MaxOffset - _offset);
        var (right, down) = (new Vector2(1, 0), new Vector2(0, 1));
        if (IsHorizontal && before.X > ArrowThreshold)
            DrawArrow(painter, new Vector2(ArrowInset, Height / 2), -right);
        if (IsHorizontal && after.X > ArrowThreshold)
            DrawArrow(painter, new Vector2(Width - ArrowInset, Height / 2), right);
        if (IsVertical && before.Y > ArrowThreshold)
            DrawArrow(painter, new Vector2(Width / 2, ArrowInset), -down);
        if (IsVertical && after.Y > ArrowThreshold)
            DrawArrow(painter, new Vector2(Width / 2, Height - ArrowInset), down);
    }

    private static void DrawArrow(Painter painter, Vector2 position, Vector2 direction)
    {
        var side = new Vector2(-direction.Y, direction.X);
        var (from, tip, to) = (position - direction * 6 - side * 13, position + direction * 7, position - direction * 6 + side * 13);
        var canvas = painter.CanvasFor(SKRect.Create(position.X - 24, position.Y - 24, 48, 48), HashCode.Combine(position, direction));
        canvas.DrawCircle(position.X, position.Y, 24, painter.PaintFor(TextStyle.Ink.WithAlpha(0xE6)));
        var line = painter.PaintFor(new SKColor(0xFFFFDA50), 7);
        canvas.DrawLine(from.X, from.Y, tip.X, tip.Y, line);
        canvas.DrawLine(tip.X, tip.Y, to.X, to.Y, line);
    }

    private static float Fraction(float offset, float max) => max > 0 ? offset / max : 0;
}
