using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>A ribbon through world points: beams, aim lines, chains.</summary>
public sealed class LineView : View
{
    private readonly List<Vector3> _points = [];

    /// <summary>World units, at the start and at the end.</summary>
    public float StartWidth { get; set; } = 0.2f;

    public float EndWidth { get; set; } = 0.2f;

    public SKColor StartColor { get; set; } = SKColors.White;
    public SKColor EndColor { get; set; } = SKColors.White;

    public float Width { set => StartWidth = EndWidth = value; }

    public SKColor Color { set => StartColor = EndColor = value; }

    internal override Vector3 WorldPosition => _points.Count > 0 ? _points[0] : base.WorldPosition;

    public void SetPoints(params ReadOnlySpan<Vector3> points)
    {
        _points.Clear();
        _points.AddRange(points);
    }

    internal override void Draw(ScenePainter painter)
    {
        var last = _points.Count - 1;
        if (last < 1)
            return;
        var (from, fromSide) = (painter.Camera.ToScreen(_points[0]), SideAt(painter, 0));
        for (var i = 1; i <= last; i++)
        {
            var (to, toSide) = (painter.Camera.ToScreen(_points[i]), SideAt(painter, i));
            painter.AddRibbon(from, to, fromSide, toSide, ColorAt((i - 1f) / last), ColorAt((float)i / last));
            (from, fromSide) = (to, toSide);
        }
    }

    /// <summary>A closed line also bends where its ends meet.</summary>
    private Vector2 SideAt(ScenePainter painter, int index)
    {
        var last = _points.Count - 1;
        var isRing = _points[0] == _points[last];
        var before = index > 0 ? index - 1 : isRing ? last - 1 : 0;
        var after = index < last ? index + 1 : isRing ? 1 : last;
        return painter.SideAt(_points[index], _points[before], _points[after], float.Lerp(StartWidth, EndWidth, (float)index / last));
    }

    private SKColor ColorAt(float fraction) => ScenePainter.Fade(new SKColor(
        (byte)float.Lerp(StartColor.Red, EndColor.Red, fraction), (byte)float.Lerp(StartColor.Green, EndColor.Green, fraction),
        (byte)float.Lerp(StartColor.Blue, EndColor.Blue, fraction), (byte)float.Lerp(StartColor.Alpha, EndColor.Alpha, fraction)), Opacity);
}
