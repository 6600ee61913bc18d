using SkiaSharp;

namespace Quorvane.Lobby;

/// <summary>A road that winds up from stop to stop; the part already walked is highlighted.</summary>
internal sealed class TrackPath : Node
{
    private const float StopDistance = 330;
    private const float Sway = 220;
    private const float MarginBelow = 330;
    private const float MarginAbove = 260;

    private static readonly SKColor Dust = new(0xFFE8D3A0);

    private readonly SKPath _road;
    private readonly SKPath _walked;
    private readonly int _stopCount;
    private readonly float _progress;

    public TrackPath(int stopCount, float progress)
    {
        (_stopCount, _progress) = (stopCount, progress);
        this.Sized(InnerWidth, MarginBelow + MarginAbove + (stopCount - 1) * StopDistance);
        _road = Wind(stopCount - 1);
        _walked = Wind(progress);
    }

    /// <summary>A point on the road; -1 is its beginning, 0 the first stop.</summary>
    public Vector2 PointAt(float position) =>
        new(InnerWidth / 2 + Sway * MathF.Sin((position + 1) * MathF.PI / 2), MarginAbove + (_stopCount - 1 - position) * StopDistance);

    protected override void Draw(Painter painter)
    {
        var canvas = painter.CanvasFor(SKRect.Create(Width, Height), HashCode.Combine(_stopCount, _progress));
        canvas.DrawPath(_road, painter.Paint(Palette.Ink, 52));
        canvas.DrawPath(_road, painter.Paint(Dust, 38));
        canvas.DrawPath(_walked, painter.Paint(Palette.Progress, 22));
    }

    private SKPath Wind(float end)
    {
        const float step = 0.1f;
        using var road = new SKPathBuilder();
        var start = PointAt(-1);
        road.MoveTo(start.X, start.Y);
        for (var position = -1 + step; position < end + step; position += step)
        {
            var point = PointAt(Math.Min(position, end));
            road.LineTo(point.X, point.Y);
        }
        return road.Detach();
    }
}
