using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>The ribbon that a moving object leaves behind.</summary>
public sealed class TrailView : View
{
    private const int MaxPoints = 24;

    private readonly (Vector3 Position, double Time)[] _points = new (Vector3, double)[MaxPoints];
    private int _next;

    /// <summary>How many seconds a point of the trail lasts.</summary>
    public float Duration { get; set; } = 0.25f;

    /// <summary>World units where the object is; the trail ends in a tip.</summary>
    public float Width { get; set; } = 0.3f;

    public SKColor Color { get; set; } = SKColors.White;

    private int Count { get; set; }

    /// <summary>Forgets the trail so far, so that an object placed elsewhere doesn't draw a line across the field.</summary>
    public void Clear() => Count = 0;

    private (Vector3 Position, double Time) this[int age] => _points[(_next - 1 - age + MaxPoints * 2) % MaxPoints];

    internal override void Draw(ScenePainter painter)
    {
        Update();
        if (Count < 2)
            return;
        var (from, fromSide, fromColor) = PointAt(painter, 0);
        for (var age = 1; age < Count; age++)
        {
            var (to, toSide, toColor) = PointAt(painter, age);
            painter.AddRibbon(from, to, fromSide, toSide, fromColor, toColor);
            (from, fromSide, fromColor) = (to, toSide, toColor);
        }
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        Clear();
    }

    /// <summary>The trail narrows and fades as the point gets older.</summary>
    private (Vector2 Position, Vector2 Side, SKColor Color) PointAt(ScenePainter painter, int age)
    {
        var (position, time) = this[age];
        var remaining = Math.Clamp(1 - (float)(World.Time - time) / Duration, 0, 1);
        var side = painter.SideAt(position, this[Math.Max(age - 1, 0)].Position, this[Math.Min(age + 1, Count - 1)].Position, Width * remaining);
        return (painter.Camera.ToScreen(position), side, ScenePainter.Fade(Color, Opacity * remaining));
    }

    private void Update()
    {
        var oldest = World.Time - Duration;
        while (Count > 0 && this[Count - 1].Time < oldest)
            Count--;
        if (Count > 0 && (WorldPosition == this[0].Position || World.Time - this[0].Time < Duration / MaxPoints))
            return;
        _points[_next] = (WorldPosition, World.Time);
        _next = (_next + 1) % MaxPoints;
        Count = Math.Min(Count + 1, MaxPoints);
    }
}
