using System.Numerics;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>Spaces its children evenly on a circle around its middle.</summary>
public class CircularObjectLayout : Node
{
    private float _radius;
    private float _startAngle;
    private bool _isClockwise;

    /// <summary>To the middles of the children; below 0 it counts as 0.</summary>
    public float Radius { get => _radius; set => Set(ref _radius, value); }

    /// <summary>Where the first child lies, in degrees: 0 is to the right, 90 above.</summary>
    public float StartAngle { get => _startAngle; set => Set(ref _startAngle, value); }

    public bool IsClockwise { get => _isClockwise; set => Set(ref _isClockwise, value); }

    protected override void ArrangeChildren()
    {
        var middle = new Vector2(Width, Height) / 2;
        var step = (_isClockwise ? -MathF.Tau : MathF.Tau) / Children.Count;
        for (var i = 0; i < Children.Count; i++)
        {
            var (sin, cos) = MathF.SinCos(_startAngle * MathF.PI / 180 + step * i);
            var size = Children[i].Measure(Width);
            var corner = middle + new Vector2(cos, -sin) * Math.Max(0, _radius) - size / 2;
            Children[i].Arrange(SKRect.Create(corner.X, corner.Y, size.X, size.Y));
        }
    }
}
