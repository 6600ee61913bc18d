using SkiaSharp;

namespace Quorvane.Lobby;

/// <summary>A road that winds up from stop to stop; the part already walked is highlighted.</summary>
internal sealed class TrackPath : Node
{
    private const float Step = 330;
    private const float Sway = 220;
    private const float RoomBelow = 330;
    private const float RoomAbove = 260;

    private static readonly SKColor Dust = new(0xFFE8D3A0);

    private readonly SKPath _road;
    private readonly SKPath _walked;
    private readonly int _stops;
    private readonly float _progress;

    public TrackPath(int stops, float progress)
    {
        (_stops, _progress) = (stops, progress);
        this.Sized(Inner, RoomBelow + RoomAbove + (stops - 1) * Step);
        _road = Wind(stops - 1);
        _walked = Wind(progress);
    }

    /// <summary>A place on the road; -1 is its beginning, 0 the first stop.</summary>
    public Vector2 PointAt(float stop) =>
        new(Inner / 2 + Sway * MathF.Sin((stop + 1) * MathF.PI / 2), RoomAbove + (_stops - 1 - stop) * Step);

    protected override void Draw(Painter painter)
    {
        var canvas = painter.CanvasFor(SKRect.Create(Width, Height), HashCode.Combine(_stops, _progress));
        canvas.DrawPath(_road, painter.Paint(Palette.Ink, 52));
        canvas.DrawPath(_road, painter.Paint(Dust, 38));
        canvas.DrawPath(_walked, painter.Paint(Palette.Progress, 22));
    }

    private SKPath Wind(float end)
    {
        const float part = 0.1f;
        using var road = new SKPathBuilder();
        var start = PointAt(-1);
        road.MoveTo(start.X, start.Y);
        for (var stop = -1 + part; stop < end + part; stop += part)
        {
            var point = PointAt(Math.Min(stop, end));
            road.LineTo(point.X, point.Y);
        }
        return road.Detach();
    }
}
