using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>The ribbon that a moving object leaves behind.</summary>
public sealed class TrailView : View
{
    private const int Most = 24;

    private readonly (Vector3 Place, double Time)[] _points = new (Vector3, double)[Most];
    private int _next;

    /// <summary>How many seconds a point of the trail lasts.</summary>
    public float Duration { get; set; } = 0.25f;

    /// <summary>World units where the object is; the trail ends in a tip.</summary>
    public float Width { get; set; } = 0.3f;

    public SKColor Color { get; set; } = SKColors.White;

    /// <summary>While off, nothing is added and the rest fades.</summary>
    public bool IsGrowing { get; set; } = true;

    private int Count { get; set; }

    /// <summary>Forgets the way so far, so that an object that was put elsewhere doesn't draw a line across the field.</summary>
    public void Clear() => Count = 0;

    private (Vector3 Place, double Time) this[int age] => _points[(_next - 1 - age + Most * 2) % Most];

    internal override void Draw(ScenePainter painter)
    {
        Follow();
        for (var i = 0; i < Count - 1; i++)
        {
            var (young, old) = (LeftOf(i), LeftOf(i + 1));
            var scale = painter.Camera.ScaleAt(this[i].Place) * Width;
            painter.AddRibbon(
                painter.Camera.ToScreen(this[i].Place), painter.Camera.ToScreen(this[i + 1].Place),
                scale * young, scale * old, ScenePainter.Fade(Color, Opacity * young), ScenePainter.Fade(Color, Opacity * old));
        }
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        Clear();
    }

    /// <summary>How much of a point's life is left, 0 to 1.</summary>
    private float LeftOf(int age) => Math.Clamp(1 - (float)(World.Time - this[age].Time) / Duration, 0, 1);

    private void Follow()
    {
        var oldest = World.Time - Duration;
        while (Count > 0 && this[Count - 1].Time < oldest)
            Count--;
        if (!IsGrowing || (Count > 0 && World.Time - this[0].Time < Duration / Most))
            return;
        _points[_next] = (Place, World.Time);
        _next = (_next + 1) % Most;
        Count = Math.Min(Count + 1, Most);
    }
}
