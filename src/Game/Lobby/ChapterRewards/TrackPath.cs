using SkiaSharp;

namespace Quorvane.Lobby;

/// <summary>A road that winds up from chest to chest; the part already walked is highlighted.</summary>
internal sealed class TrackPath : Node
{
    private const float ChestDistance = 330;
    private const float Amplitude = 220;
    private const float MarginBelow = 330;
    private const float MarginAbove = 260;

    private static readonly SKColor RoadColor = new(0xFFE8D3A0);

    private readonly SKPath _road;
    private readonly SKPath _walked;
    private readonly int _chestCount;
    private readonly float _progress;

    public TrackPath(int chestCount, float progress)
    {
        (_chestCount, _progress) = (chestCount, progress);
        this.Sized(InnerWidth, MarginBelow + MarginAbove + (chestCount - 1) * ChestDistance);
        _road = BuildPath(chestCount - 1);
        _walked = BuildPath(progress);
    }

    /// <summary>A point on the road; -1 is its beginning, 0 the first chest.</summary>
    public Vector2 PointAt(float position) =>
        new(InnerWidth / 2 + Amplitude * MathF.Sin((position + 1) * MathF.PI / 2), MarginAbove + (_chestCount - 1 - position) * ChestDistance);

    protected override void Draw(Painter painter)
    {
        var canvas = painter.CanvasFor(SKRect.Create(Width, Height), HashCode.Combine(_chestCount, _progress));
        canvas.DrawPath(_road, painter.PaintFor(Palette.Ink, 52));
        canvas.DrawPath(_road, painter.PaintFor(RoadColor, 38));
        canvas.DrawPath(_walked, painter.PaintFor(Palette.Progress, 22));
    }

    private SKPath BuildPath(float end)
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
