using System.Numerics;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>Chooses a fraction, 0 to 1, by dragging a thumb along a track.</summary>
public class Slider : Node
{
    private float _value;

    public Slider(Node track, Node fill, Node thumb)
    {
        (Fill, Thumb) = (fill, thumb);
        Add(track, fill, thumb);
    }

    public Node Fill { get; }
    public Node Thumb { get; }

    public event Action<float>? Changed;

    public float Value
    {
        get => _value;
        set
        {
            var oldValue = _value;
            SetQuietly(value);
            if (_value != oldValue)
                Changed?.Invoke(_value);
        }
    }

    public void SetQuietly(float value)
    {
        _value = Math.Clamp(value, 0, 1);
        Invalidate();
    }

    protected override void ArrangeChildren()
    {
        base.ArrangeChildren();
        var thumbSize = Thumb.Measure(Width);
        var x = thumbSize.X / 2 + _value * (Width - thumbSize.X);
        Fill.Arrange(new SKRect(Fill.Bounds.Left, Fill.Bounds.Top, Math.Max(x, Fill.Bounds.Left + Fill.Height), Fill.Bounds.Bottom));
        Thumb.Arrange(SKRect.Create(x - thumbSize.X / 2, (Height - thumbSize.Y) / 2, thumbSize.X, thumbSize.Y));
    }

    internal override bool Catches(Vector2 point) =>
        point.X >= -Height && point.X < Width + Height && Math.Abs(point.Y - Height / 2) <= Math.Max(42, Height / 2);

    internal override bool ClaimsDrag(Touch touch) => true;

    internal override void OnPressed(Touch touch) => Follow(touch);

    internal override void OnDragged(Touch touch) => Follow(touch);

    private void Follow(Touch touch)
    {
        var thumbWidth = Thumb.Width;
        if (Width > thumbWidth)
            Value = (FromCanvas(touch.Position).X - thumbWidth / 2) / (Width - thumbWidth);
    }
}
