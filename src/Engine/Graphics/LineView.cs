using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>A ribbon through world places: beams, aim lines, chains.</summary>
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

    internal override Vector3 Place => _points.Count > 0 ? _points[0] : base.Place;

    public void SetPoints(params ReadOnlySpan<Vector3> points)
    {
        _points.Clear();
        _points.AddRange(points);
    }

    internal override void Draw(ScenePainter painter)
    {
        var left = (float)(_points.Count - 1);
        for (var i = 0; i < _points.Count - 1; i++)
        {
            var (from, to) = (painter.Camera.ToScreen(_points[i]), painter.Camera.ToScreen(_points[i + 1]));
            var scale = painter.Camera.ScaleAt(_points[i]);
            var startWidth = float.Lerp(StartWidth, EndWidth, i / left) * scale;
            var endWidth = float.Lerp(StartWidth, EndWidth, (i + 1) / left) * scale;
            painter.AddRibbon(from, to, startWidth, endWidth, ColorAt(i / left), ColorAt((i + 1) / left));
        }
    }

    private SKColor ColorAt(float share) => ScenePainter.Fade(new SKColor(
        (byte)float.Lerp(StartColor.Red, EndColor.Red, share), (byte)float.Lerp(StartColor.Green, EndColor.Green, share),
        (byte)float.Lerp(StartColor.Blue, EndColor.Blue, share), (byte)float.Lerp(StartColor.Alpha, EndColor.Alpha, share)), Opacity);
}
